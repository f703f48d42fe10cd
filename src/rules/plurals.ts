import type { AppIntl, Message } from './intl.ts';

/** The messages of one plural family. A language without its own form for a count shows `other`. */
export type PluralMessages = { one?: Message; few?: Message; other: Message };

export function pluralText(
  intl: AppIntl,
  count: number,
  messages: PluralMessages,
  values?: Record<string, string | number>,
): string {
  const category = intl.formatPlural(count);
  const message =
    (category === 'one' && messages.one) || (category === 'few' && messages.few) || messages.other;
  return intl.formatMessage(message, values);
}
