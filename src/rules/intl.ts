import { createIntl } from '@formatjs/intl';

import { cacheFormatters, makeDateFormatter } from './formatters.ts';

/** One piece of a message text: a literal (0) or the name of an argument (1). */
export type MessagePart = { type: 0 | 1; value: string };

/** The texts of one language by message identifier. */
export type MessageCatalogue = Record<string, MessagePart[]>;

/** A message at its call site: the identifier, and the English text with its arguments in braces. */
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

/** The formatter of the interface language that most rules take as `intl`. */
export type AppIntl = Formatters & {
  formatDate: FormatDate;
  /** As `formatDate`; without fields in the options, it shows hour and minute. */
  formatTime: FormatDate;
  formatMessage(message: Message, values?: Record<string, PlainValue>): string;
  /** `formatMessage` with React nodes as values (links, emphasis): returns the pieces in order. */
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
      // An argument without a value shows nothing, never "undefined".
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

/**
 * The space before a short "year" (Russian, Ukrainian) or "AM" and "PM" (Arabic), where no line may break.
 */
const spaceBeforeSuffix = / (?=(?:[гр]\.|[صم])(?!\p{L}))/gu;

/**
 * Isolates names within Arabic text. Right to left, "25 Broadway" would read "Broadway 25", and the dot of
 * "Acme Inc." would come first.
 */
export function isolateText(text: string): string {
  return needsIsolation.test(text) ? `\u2068${text}\u2069` : text;
}

/** Left-to-right text that starts or ends with a non-letter. */
const needsIsolation = /^(?=[^\u0590-\u08ff\u200f]*$)(?=.*\p{L})(?:\P{L}.*|.*[^\p{L}\p{N}])$/su;

/** "Hello {name}!" as message parts. Only used where a catalogue lacks the message. */
export function splitMessage(text: string): MessagePart[] {
  return text
    .split(/\{(\w+)\}/)
    .map((value, index): MessagePart => ({ type: index % 2 === 0 ? 0 : 1, value }))
    .filter((part) => part.type === 1 || part.value !== '');
}
