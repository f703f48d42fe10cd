import { getCalendars, getLocales } from 'expo-localization';

/** The language tags that the member prefers, best first. */
export function getDeviceLocales(): string[] {
  return getLocales().map((locale) => locale.languageTag);
}

export function uses24HourClock(): boolean {
  // Browsers tell no setting; there the language's habit stands in.
  const habit = () => new Intl.DateTimeFormat(undefined, { hour: 'numeric' }).resolvedOptions().hourCycle;
  return getCalendars()[0]?.uses24hourClock ?? habit()?.startsWith('h2') === true;
}

/** Two-letter region of the device, for examples of phone numbers. */
export function getDeviceRegion(): string | undefined {
  return getLocales().find((locale) => locale.regionCode)?.regionCode ?? undefined;
}
