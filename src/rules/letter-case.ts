import type { AppIntl } from './intl.ts';

/** A label as it stands inside a sentence: in lower case, but for German, which keeps the capitals of its nouns. */
export function lowerCaseInSentence(intl: AppIntl, label: string): string {
  return intl.locale === 'de' ? label : label.toLowerCase();
}
