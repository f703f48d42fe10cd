import { Roboto_400Regular } from '@expo-google-fonts/roboto/400Regular';
import { Roboto_500Medium } from '@expo-google-fonts/roboto/500Medium';
import { loadAsync } from 'expo-font';
import type { TextStyle } from 'react-native';

// Loads the phone's typeface, so that texts are as wide as on a phone.
loadAsync({ Roboto: Roboto_400Regular, RobotoMedium: Roboto_500Medium }).catch((error: unknown) =>
  console.warn('The typeface did not load:', error),
);

// Browsers align a text by the script that it begins with, Android by the direction of the interface.
const textAlign = '-webkit-match-parent' as TextStyle['textAlign'];

export const fontRegular = { fontFamily: 'Roboto, sans-serif', fontWeight: '400', textAlign } as const;
export const fontMedium = { fontFamily: 'RobotoMedium, sans-serif', fontWeight: '500', textAlign } as const;
