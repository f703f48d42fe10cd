import {
  getDateConfig,
  getDateTimeConfig,
  getTimeConfig,
  isDateToday,
  isYearToday,
} from '#/rules/date-texts';
import type { Instant } from '#/rules/dates';
import type { AppIntl } from '#/rules/intl';

type Written = { createDate: string; intl: AppIntl; now: Instant };

export function getMessageTime({ createDate, intl, now }: Written): string {
  return formatShortly(intl, createDate, now, getDateTimeConfig());
}

export function getChatTime(intl: AppIntl, date: string, now: Instant): string {
  return formatShortly(intl, date, now, getDateConfig());
}

export function getMessageFooter({
  isLastInChat,
  isSeen,
  ...written
}: Written & { isLastInChat: boolean; isSeen: boolean }): string {
  const time = getMessageTime(written);
  if (!isLastInChat || !isSeen) return time;
  return `${time} • ${written.intl.formatMessage({ id: 'd/fRcX', defaultMessage: 'Seen' })}`;
}

function formatShortly(
  intl: AppIntl,
  date: string,
  now: Instant,
  options: ReturnType<typeof getDateConfig>,
): string {
  if (isDateToday({ date, intl }, now)) return intl.formatTime(date, getTimeConfig());
  return intl.formatDate(date, isYearToday({ date, intl }, now) ? { ...options, year: undefined } : options);
}
