import { getTimeConfig } from './date-texts.ts';
import {
  getDateLocalized,
  getDateObjectFromInTimezone,
  getDateQuerystring,
  zoneOffset,
  type DateObject,
  type Instant,
} from './dates.ts';
import type { AppIntl } from './intl.ts';
import type { CalendarAxisXItem, CalendarSpan } from './room-calendar.ts';

export const COLUMN_WIDTH = 168;
export const COLUMN_HOURS_WIDTH = 60;
/** Margin above and below the times. */
export const ROW_BORDER_HEIGHT = 12;
export const ROW_HEIGHT = 30;
export const ROW_MINUTES = 15;

export function getBookingRowHeight(minutes: number): number {
  return (minutes * ROW_HEIGHT) / ROW_MINUTES;
}

export function getCalendarTop(
  instant: Instant,
  { dateObject: { year, month, day } }: Pick<CalendarAxisXItem, 'dateObject'>,
  { from, until }: CalendarSpan,
  timezoneId?: string,
): number {
  // Uses wall clock time, so that a booking stands beside its times even when clocks change.
  const minute = (getDateLocalized(instant, timezoneId).getTime() - Date.UTC(year, month, day)) / 60_000;
  return getBookingRowHeight(Math.min(Math.max(minute, from), until) - from);
}

export function getCalendarLabels(
  { from, until }: CalendarSpan,
  intl: AppIntl,
): { top: number; text: string }[] {
  const firstHour = Math.ceil(from / 60) * 60;
  const minutes = firstHour - from >= ROW_MINUTES ? [from] : [];
  for (let minute = firstHour; minute <= until; minute += 60) minutes.push(minute);
  return minutes.map((minute) => ({
    top: getBookingRowHeight(minute - from),
    // UTC prints times unchanged.
    text: intl.formatTime(minute * 60_000, getTimeConfig('UTC')),
  }));
}

export function getScrollPositionX(
  items: Pick<CalendarAxisXItem, 'dateObject'>[],
  today: DateObject,
): number {
  const date = getDateQuerystring(today);
  const index = items.findIndex(({ dateObject }) => getDateQuerystring(dateObject) === date);
  return Math.max(0, index) * COLUMN_WIDTH;
}

export function getScrollPositionY(span: CalendarSpan, nowTimestamp: number, timezoneId?: string): number {
  const today = getDateObjectFromInTimezone({ date: nowTimestamp, timezoneId });
  const top = getCalendarTop(nowTimestamp, { dateObject: today }, span, timezoneId);
  const hour = getBookingRowHeight(60);
  const isOpen = top < getBookingRowHeight(span.until - span.from);
  return isOpen && top > hour ? ROW_BORDER_HEIGHT + top - hour : 0;
}

/** "GMT +01:00", or "GMT +01:00 +02:00" if clocks change within these days. */
export function getGMT(items: CalendarAxisXItem[], timezoneId?: string): string {
  const ends = [items[0]?.scheduleFromMsec, items.at(-1)?.scheduleUntilMsec].filter(
    (end) => end !== undefined,
  );
  const offsets = ends.map((end) => getTimezoneGMTByOffset(zoneOffset(end, timezoneId) / 60_000));
  return ['GMT', ...new Set(offsets)].join(' ');
}

/** 330 -> "+05:30" */
export function getTimezoneGMTByOffset(offset: number): string {
  const minutes = Math.abs(offset);
  const [hour, minute] = [Math.trunc(minutes / 60), minutes % 60].map((part) =>
    String(part).padStart(2, '0'),
  );
  return `${offset < 0 ? '-' : '+'}${hour}:${minute}`;
}
