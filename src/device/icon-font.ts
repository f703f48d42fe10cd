import type * as Browser from './icon-font.web';

export const iconFontFamily: typeof Browser.iconFontFamily = 'MaterialSymbolsOutlined';
export const filledIconFontFamily: typeof Browser.filledIconFontFamily = 'MaterialIcons';

// Nothing to load: `app.config.ts` builds both fonts into the app.
export const loadIconFont: typeof Browser.loadIconFont = async () => {};
export const loadFilledIconFont: typeof Browser.loadFilledIconFont = async () => {};
