import type { AppIntl, Message } from './intl.ts';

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
