import type * as Browser from './icon-font.web';

export const iconFontFamily: typeof Browser.iconFontFamily = 'MaterialSymbolsOutlined';

/** The build carries the font: an icon drawn before a font has loaded would stay blank. */
export const loadIconFont: typeof Browser.loadIconFont = async () => {};
