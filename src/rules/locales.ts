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

export function getISO6391(tag: string): string {
  return tag.slice(0, 2);
}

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

export function chooseLocale(deviceTags: readonly string[]): LocaleKeys {
  // Android adds regional preferences, as in "en-GB-u-mu-celsius".
  const candidates = deviceTags.flatMap((tag) => [tag.replace(/-u-.*/, ''), getISO6391(tag)]);
  return candidates.find(isLocaleKey) ?? LocaleKeys.EN;
}

function isLocaleKey(value: string): value is LocaleKeys {
  return (Object.values(LocaleKeys) as string[]).includes(value);
}
