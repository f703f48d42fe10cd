import type { AppIntl } from './intl.ts';

/** German capitalises nouns. */
export function lowerCaseInSentence(intl: AppIntl, label: string): string {
  return intl.locale === 'de' ? label : label.toLowerCase();
}
