/** The languages of the interface. */
export const LocaleKeys = {
  AR: 'ar',
  CS: 'cs',
  DE: 'de',
  EN: 'en',
  EN_GB: 'en-GB',
  ES: 'es',
  FR: 'fr',
  KO: 'ko',
  PT: 'pt',
  RU: 'ru',
  UK: 'uk',
} as const;

export type LocaleKeys = (typeof LocaleKeys)[keyof typeof LocaleKeys];

/** The language of a tag: "en-GB" gives "en". */
export function getISO6391(tag: string): string {
  return tag.slice(0, 2);
}

/** The languages in the order that the member sees. */
export function getLocalesWithNativeName(): { key: LocaleKeys; nativeName: string }[] {
  return [
    { key: 'ar', nativeName: 'العربية' },
    { key: 'cs', nativeName: 'Čeština' },
    { key: 'de', nativeName: 'Deutsch' },
    { key: 'en', nativeName: 'English' },
    { key: 'en-GB', nativeName: 'English (UK)' },
    { key: 'es', nativeName: 'Español' },
    { key: 'fr', nativeName: 'Français' },
    { key: 'pt', nativeName: 'Português' },
    { key: 'ru', nativeName: 'Русский' },
    { key: 'uk', nativeName: 'Українська' },
    { key: 'ko', nativeName: '한국어' },
  ];
}

/**
 * Picks the interface language from the device's preferred ones ("pt-BR", "en-US"), in their order. Each tag
 * is tried whole, then by its language alone.
 */
export function chooseLocale(deviceTags: readonly string[]): LocaleKeys {
  const candidates = deviceTags.flatMap((tag) => [tag, getISO6391(tag)]);
  return candidates.find(isLocaleKey) ?? LocaleKeys.EN;
}

function isLocaleKey(value: string): value is LocaleKeys {
  return (Object.values(LocaleKeys) as string[]).includes(value);
}
