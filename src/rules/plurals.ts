import type { AppIntl, Message } from './intl.ts';

/** The plural forms of one message. A language without its own form for a count uses `other`. */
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
