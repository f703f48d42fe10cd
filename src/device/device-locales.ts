import { getCalendars, getLocales } from 'expo-localization';

import { onReturnToForeground } from './app-state';

/** The language tags that the member prefers, best first. */
export function getDeviceLocales(): string[] {
  return getLocales().map((locale) => locale.languageTag);
}

/** Read once for each stay in the app: it is asked for with every time shown, and answers slowly. */
export function uses24HourClock(): boolean {
  return (clockSetting ??= readClockSetting());
}

let clockSetting: boolean | undefined;
onReturnToForeground(() => (clockSetting = undefined));

function readClockSetting(): boolean {
  // Browsers tell no setting; there the language's habit stands in.
  const habit = () => new Intl.DateTimeFormat(undefined, { hour: 'numeric' }).resolvedOptions().hourCycle;
  return getCalendars()[0]?.uses24hourClock ?? habit()?.startsWith('h2') === true;
}

/** Two-letter region of the device, for examples of phone numbers. */
export function getDeviceRegion(): string | undefined {
  return getLocales().find((locale) => locale.regionCode)?.regionCode ?? undefined;
}
