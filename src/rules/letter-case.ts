import type { AppIntl } from './intl.ts';

/** A label for use inside a sentence: in lower case, except in German, which capitalises nouns. */
export function lowerCaseInSentence(intl: AppIntl, label: string): string {
  return intl.locale === 'de' ? label : label.toLowerCase();
}
