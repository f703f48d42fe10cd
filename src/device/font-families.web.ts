import type { TextStyle } from 'react-native';

// Browsers align a text by the script that it begins with, Android by the direction of the interface.
const textAlign = '-webkit-match-parent' as TextStyle['textAlign'];

/** Browsers know no medium family: there it is a weight. */
export const fontRegular = { fontFamily: 'sans-serif', fontWeight: '400', textAlign } as const;
export const fontMedium = { fontFamily: 'sans-serif', fontWeight: '500', textAlign } as const;
