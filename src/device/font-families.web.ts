/** Browsers know no medium family: there it is a weight. */
export const fontRegular = { fontFamily: 'sans-serif', fontWeight: '400' } as const;
export const fontMedium = { fontFamily: 'sans-serif', fontWeight: '500' } as const;
