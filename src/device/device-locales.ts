import { getCalendars, getLocales } from 'expo-localization';

import { onReturnToForeground } from './app-state';

export function getDeviceLocales(): string[] {
  return getLocales().map((locale) => locale.languageTag);
}

/** Cached until the next return to the app: each formatted time needs it, and reading is slow. */
export function uses24HourClock(): boolean {
  return (clockSetting ??= readClockSetting());
}

let clockSetting: boolean | undefined;
onReturnToForeground(() => (clockSetting = undefined));

function readClockSetting(): boolean {
  // Browsers have no such setting: use the language's default.
  const habit = () => new Intl.DateTimeFormat(undefined, { hour: 'numeric' }).resolvedOptions().hourCycle;
  return getCalendars()[0]?.uses24hourClock ?? habit()?.startsWith('h2') === true;
}

export function getDeviceRegion(): string | undefined {
  return getLocales().find((locale) => locale.regionCode)?.regionCode ?? undefined;
}
