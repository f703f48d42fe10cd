import type { LocaleKeys } from '#/rules/locales';

/**
 * The phone's engine lacks these formatters, or has only parts of them. The order matters: later ones use
 * earlier ones. `polyfill-force` skips slow checks.
 */
export async function installFormatters(locale: LocaleKeys) {
  if (!('Locale' in Intl)) Reflect.set(Intl, 'Locale', LazyLocale);
  await import('@formatjs/intl-displaynames/polyfill-force.js');
  await import('@formatjs/intl-listformat/polyfill-force.js');
  await import('@formatjs/intl-pluralrules/polyfill-force.js');
  await import('@formatjs/intl-numberformat/polyfill-force.js');
  await import('@formatjs/intl-relativetimeformat/polyfill-force.js');
  await formatterData[locale]();
}

/** Loads `Intl.Locale` at first use: its tables load longer than the rest, and few languages need them. */
function LazyLocale(...values: ConstructorParameters<typeof Intl.Locale>): Intl.Locale {
  // The polyfills would take this function for the engine's own `Locale`.
  Reflect.deleteProperty(Intl, 'Locale');
  require('@formatjs/intl-getcanonicallocales/polyfill-force.js');
  require('@formatjs/intl-locale/polyfill-force.js');
  return new Intl.Locale(...values);
}

// Written out, since the bundler finds only literal paths.
const formatterData: Record<LocaleKeys, () => Promise<unknown>> = {
  ar: () =>
    Promise.all([
      import('@formatjs/intl-displaynames/locale-data/ar.js'),
      import('@formatjs/intl-listformat/locale-data/ar.js'),
      import('@formatjs/intl-pluralrules/locale-data/ar.js'),
      import('@formatjs/intl-numberformat/locale-data/ar.js'),
      import('@formatjs/intl-relativetimeformat/locale-data/ar.js'),
    ]),
  cs: () =>
    Promise.all([
      import('@formatjs/intl-displaynames/locale-data/cs.js'),
      import('@formatjs/intl-listformat/locale-data/cs.js'),
      import('@formatjs/intl-pluralrules/locale-data/cs.js'),
      import('@formatjs/intl-numberformat/locale-data/cs.js'),
      import('@formatjs/intl-relativetimeformat/locale-data/cs.js'),
    ]),
  de: () =>
    Promise.all([
      import('@formatjs/intl-displaynames/locale-data/de.js'),
      import('@formatjs/intl-listformat/locale-data/de.js'),
      import('@formatjs/intl-pluralrules/locale-data/de.js'),
      import('@formatjs/intl-numberformat/locale-data/de.js'),
      import('@formatjs/intl-relativetimeformat/locale-data/de.js'),
    ]),
  en: () =>
    Promise.all([
      import('@formatjs/intl-displaynames/locale-data/en.js'),
      import('@formatjs/intl-listformat/locale-data/en.js'),
      import('@formatjs/intl-pluralrules/locale-data/en.js'),
      import('@formatjs/intl-numberformat/locale-data/en.js'),
      import('@formatjs/intl-relativetimeformat/locale-data/en.js'),
    ]),
  'en-GB': () =>
    Promise.all([
      import('@formatjs/intl-displaynames/locale-data/en-GB.js'),
      import('@formatjs/intl-listformat/locale-data/en-GB.js'),
      import('@formatjs/intl-pluralrules/locale-data/en.js'),
      import('@formatjs/intl-numberformat/locale-data/en-GB.js'),
      import('@formatjs/intl-relativetimeformat/locale-data/en-GB.js'),
    ]),
  es: () =>
    Promise.all([
      import('@formatjs/intl-displaynames/locale-data/es.js'),
      import('@formatjs/intl-listformat/locale-data/es.js'),
      import('@formatjs/intl-pluralrules/locale-data/es.js'),
      import('@formatjs/intl-numberformat/locale-data/es.js'),
      import('@formatjs/intl-relativetimeformat/locale-data/es.js'),
    ]),
  fr: () =>
    Promise.all([
      import('@formatjs/intl-displaynames/locale-data/fr.js'),
      import('@formatjs/intl-listformat/locale-data/fr.js'),
      import('@formatjs/intl-pluralrules/locale-data/fr.js'),
      import('@formatjs/intl-numberformat/locale-data/fr.js'),
      import('@formatjs/intl-relativetimeformat/locale-data/fr.js'),
    ]),
  ko: () =>
    Promise.all([
      import('@formatjs/intl-displaynames/locale-data/ko.js'),
      import('@formatjs/intl-listformat/locale-data/ko.js'),
      import('@formatjs/intl-pluralrules/locale-data/ko.js'),
      import('@formatjs/intl-numberformat/locale-data/ko.js'),
      import('@formatjs/intl-relativetimeformat/locale-data/ko.js'),
    ]),
  pt: () =>
    Promise.all([
      import('@formatjs/intl-displaynames/locale-data/pt.js'),
      import('@formatjs/intl-listformat/locale-data/pt.js'),
      import('@formatjs/intl-pluralrules/locale-data/pt.js'),
      import('@formatjs/intl-numberformat/locale-data/pt.js'),
      import('@formatjs/intl-relativetimeformat/locale-data/pt.js'),
    ]),
  ru: () =>
    Promise.all([
      import('@formatjs/intl-displaynames/locale-data/ru.js'),
      import('@formatjs/intl-listformat/locale-data/ru.js'),
      import('@formatjs/intl-pluralrules/locale-data/ru.js'),
      import('@formatjs/intl-numberformat/locale-data/ru.js'),
      import('@formatjs/intl-relativetimeformat/locale-data/ru.js'),
    ]),
  uk: () =>
    Promise.all([
      import('@formatjs/intl-displaynames/locale-data/uk.js'),
      import('@formatjs/intl-listformat/locale-data/uk.js'),
      import('@formatjs/intl-pluralrules/locale-data/uk.js'),
      import('@formatjs/intl-numberformat/locale-data/uk.js'),
      import('@formatjs/intl-relativetimeformat/locale-data/uk.js'),
    ]),
};
