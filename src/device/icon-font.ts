import type * as Browser from './icon-font.web';

export const iconFontFamily: typeof Browser.iconFontFamily = 'MaterialSymbolsOutlined';
export const filledIconFontFamily: typeof Browser.filledIconFontFamily = 'MaterialIcons';

/** The build carries both fonts: an icon drawn before a font has loaded would stay blank. */
export const loadIconFont: typeof Browser.loadIconFont = async () => {};
export const loadFilledIconFont: typeof Browser.loadFilledIconFont = async () => {};
