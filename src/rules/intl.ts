import { createIntl } from '@formatjs/intl';

import { cacheFormatters, makeDateFormatter } from './formatters.ts';

/** A literal text (0) or the name of an argument (1). */
export type MessagePart = { type: 0 | 1; value: string };

export type MessageCatalogue = Record<string, MessagePart[]>;

export type Message = { id: string; defaultMessage: string };

type PlainValue = string | number | null | undefined;

/** A missing or unreadable date gives an empty text. */
type FormatDate = (
  value: Date | number | string | null | undefined,
  options?: Intl.DateTimeFormatOptions,
) => string;

type Formatters = Pick<
  ReturnType<typeof createIntl>,
  | 'locale'
  | 'formatRelativeTime'
  | 'formatNumber'
  | 'formatNumberToParts'
  | 'formatList'
  | 'formatDisplayName'
  | 'formatPlural'
>;

export type AppIntl = Formatters & {
  formatDate: FormatDate;
  formatTime: FormatDate;
  formatMessage(message: Message, values?: Record<string, PlainValue>): string;
  formatMessageParts<Drawn>(message: Message, values: Record<string, PlainValue | Drawn>): (string | Drawn)[];
};

export function createAppIntl({
  locale,
  messages = {},
}: {
  locale: string;
  messages?: MessageCatalogue;
}): AppIntl {
  const base = createIntl({ locale, onError: (error) => console.warn(error) });

  const formatMessageParts: AppIntl['formatMessageParts'] = (message, values) => {
    const parts = Object.hasOwn(messages, message.id)
      ? messages[message.id]!
      : splitMessage(message.defaultMessage);
    return parts.map((part) => {
      if (part.type === 0) return part.value;
      const value = Object.hasOwn(values, part.value) ? values[part.value] : undefined;
      if (value === null || value === undefined) return '';
      if (typeof value === 'number') return String(value);
      return locale === 'ar' && typeof value === 'string' ? isolateText(value) : value;
    });
  };

  const getDateFormatter = cacheFormatters((options: Intl.DateTimeFormatOptions) =>
    makeDateFormatter(locale, options),
  );
  const getNumberFormatter = cacheFormatters((options: object) => new Intl.NumberFormat(locale, options));

  const formatDate: FormatDate = (value, options = {}) => {
    const time = value == null ? NaN : new Date(value).getTime();
    return Number.isNaN(time)
      ? ''
      : getDateFormatter(options).format(time).replace(spaceBeforeSuffix, '\u00a0');
  };

  return {
    ...base,
    formatMessageParts,
    formatMessage: (message, values = {}) => formatMessageParts(message, values).join(''),
    formatDate,
    formatTime: (value, options = {}) =>
      formatDate(
        value,
        options.hour || options.minute || options.second || options.timeStyle
          ? options
          : { ...options, hour: 'numeric', minute: 'numeric' },
      ),
    formatNumber: (value, options = {}) => {
      try {
        return getNumberFormatter(options).format(value);
      } catch {
        // An unknown currency, for example: the library logs it and gives the bare number.
        return base.formatNumber(value, options);
      }
    },
    formatRelativeTime: (value, ...unitAndOptions) =>
      Number.isFinite(value) ? base.formatRelativeTime(value, ...unitAndOptions) : '',
  };
}

/** No line may break before a short "year" (Russian, Ukrainian) or "AM" and "PM" (Arabic). */
const spaceBeforeSuffix = / (?=(?:[гр]\.|[صم])(?!\p{L}))/gu;

/** In Arabic text, "25 Broadway" would read "Broadway 25", and "Acme Inc." would begin with its dot. */
export function isolateText(text: string): string {
  return needsIsolation.test(text) ? `\u2068${text}\u2069` : text;
}

/** Left-to-right text that starts with a non-letter, or ends with neither a letter nor a digit. */
const needsIsolation = /^(?=[^\u0590-\u08ff\u200f]*$)(?=.*\p{L})(?:\P{L}.*|.*[^\p{L}\p{N}])$/su;

export function splitMessage(text: string): MessagePart[] {
  return text
    .split(/\{(\w+)\}/)
    .map((value, index): MessagePart => ({ type: index % 2 === 0 ? 0 : 1, value }))
    .filter((part) => part.type === 1 || part.value !== '');
}
