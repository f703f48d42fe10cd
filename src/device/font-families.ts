type FontFamily = { fontFamily: string; fontWeight?: '400' | '500' };

export const fontRegular: FontFamily = { fontFamily: 'sans-serif' };
// Android would draw 'sans-serif' with `fontWeight: '500'` as regular.
export const fontMedium: FontFamily = { fontFamily: 'sans-serif-medium' };
