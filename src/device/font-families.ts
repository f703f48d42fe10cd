type FontFamily = { fontFamily: string; fontWeight?: '400' | '500' };

/** The two weights of the system's typeface. The medium weight is a family of its own on Android. */
export const fontRegular: FontFamily = { fontFamily: 'sans-serif' };
export const fontMedium: FontFamily = { fontFamily: 'sans-serif-medium' };
