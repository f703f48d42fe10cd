import type * as Browser from './icon-font.web';

export const iconFontFamily: typeof Browser.iconFontFamily = 'MaterialSymbolsOutlined';
export const filledIconFontFamily: typeof Browser.filledIconFontFamily = 'MaterialIcons';

/** Both fonts are bundled: an icon rendered before its font loads would stay blank. */
export const loadIconFont: typeof Browser.loadIconFont = async () => {};
export const loadFilledIconFont: typeof Browser.loadFilledIconFont = async () => {};
