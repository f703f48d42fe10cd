import type { MessageCatalogue } from '#/rules/intl';
import type { LocaleKeys } from '#/rules/locales';

const catalogues: Record<LocaleKeys, () => Promise<{ default: unknown }>> = {
  ar: () => import('./ar.json'),
  cs: () => import('./cs.json'),
  de: () => import('./de.json'),
  en: () => import('./en.json'),
  'en-GB': () => import('./en.json'),
  es: () => import('./es.json'),
  fr: () => import('./fr.json'),
  ko: () => import('./ko.json'),
  pt: () => import('./pt.json'),
  ru: () => import('./ru.json'),
  uk: () => import('./uk.json'),
};

export async function loadCatalogue(locale: LocaleKeys): Promise<MessageCatalogue> {
  return (await catalogues[locale]()).default as MessageCatalogue;
}
