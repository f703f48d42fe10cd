import { loadCatalogue } from '#/catalogues/load';
import { getDeviceLocales, uses24HourClock } from '#/device/device-locales';
import { installFormatters } from '#/device/formatters';
import { setUses24HourClock } from '#/rules/device-clock';
import { createAppIntl, type AppIntl } from '#/rules/intl';
import { chooseLocale } from '#/rules/locales';

setUses24HourClock(uses24HourClock);

export async function loadIntl(): Promise<AppIntl> {
  try {
    const locale = chooseLocale(getDeviceLocales());
    const [messages] = await Promise.all([loadCatalogue(locale), installFormatters(locale)]);
    return createAppIntl({ locale, messages });
  } catch (error) {
    console.warn('The language did not load:', error);
    // Numbers and plurals need the data of English, too.
    await installFormatters('en').catch((failure: unknown) => console.warn('English formats:', failure));
    return createAppIntl({ locale: 'en' });
  }
}
