import { useWindowDimensions } from 'react-native';

import { fontMedium, fontRegular } from '#/device/font-families';

export { fontMedium, fontRegular };

export const fontMaterialStyles = {
  textAppearanceDisplayMedium: { ...fontRegular, fontSize: 45, letterSpacing: 0, lineHeight: 52 },
  textAppearanceHeadlineLarge: { ...fontRegular, fontSize: 32, letterSpacing: 0, lineHeight: 40 },
  textAppearanceHeadlineSmall: { ...fontRegular, fontSize: 24, letterSpacing: 0, lineHeight: 32 },
  textAppearanceTitleLarge: { ...fontRegular, fontSize: 22, letterSpacing: 0, lineHeight: 28 },
  textAppearanceTitleMedium: { ...fontMedium, fontSize: 16, letterSpacing: 0.15, lineHeight: 24 },
  textAppearanceTitleSmall: { ...fontMedium, fontSize: 14, letterSpacing: 0.15, lineHeight: 20 },
  textAppearanceLabelLarge: { ...fontMedium, fontSize: 14, letterSpacing: 0.15, lineHeight: 20 },
  textAppearanceLabelMedium: { ...fontRegular, fontSize: 12, letterSpacing: 0.5, lineHeight: 16 },
  textAppearanceLabelSmall: { ...fontRegular, fontSize: 11, letterSpacing: 0.5, lineHeight: 16 },
  textAppearanceBodyLarge: { ...fontRegular, fontSize: 16, letterSpacing: 0.15, lineHeight: 24 },
  textAppearanceBodyMedium: { ...fontRegular, fontSize: 14, letterSpacing: 0.25, lineHeight: 20 },
  textAppearanceBodySmall: { ...fontRegular, fontSize: 12, letterSpacing: 0.4, lineHeight: 16 },
};

/** Line limit for texts whose box can grow: rises with the system's font size. */
export function useNumberOfLines(usual: number): number {
  return usual * Math.ceil(useWindowDimensions().fontScale);
}
