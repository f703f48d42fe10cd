import { reloadAppAsync } from 'expo';

import { loadCatalogue } from '#/catalogues/load';
import { onReturnToForeground } from '#/device/app-state';
import { getDeviceLocales, uses24HourClock } from '#/device/device-locales';
import { installFormatters } from '#/device/formatters';
import { setUses24HourClock } from '#/rules/device-clock';
import { createAppIntl, type AppIntl } from '#/rules/intl';
import { chooseLocale } from '#/rules/locales';

setUses24HourClock(uses24HourClock);

/** The formatter of the language that the member prefers; English without catalogue when that does not load. */
export async function loadIntl(): Promise<AppIntl> {
  try {
    const locale = chooseLocale(getDeviceLocales());
    const [messages] = await Promise.all([loadCatalogue(locale), installFormatters(locale)]);
    return createAppIntl({ locale, messages });
  } catch (error) {
    console.warn('The language did not load:', error);
    // Numbers and plurals still need the data of the language they fall back to.
    await installFormatters('en').catch((failure: unknown) => console.warn('English formats:', failure));
    return createAppIntl({ locale: 'en' });
  }
}

/**
 * Starts anew when the member comes back from the phone's settings with another language or clock: only then is the app
 * mirrored, and every time that was shown written anew.
 */
export function followPhoneSettings(): () => void {
  const readSettings = () => `${chooseLocale(getDeviceLocales())} ${uses24HourClock()}`;
  const settings = readSettings();
  return onReturnToForeground(() => {
    if (readSettings() !== settings) void reloadAppAsync();
  });
}
