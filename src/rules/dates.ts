import { cacheFormatters, makeDateFormatter } from './formatters.ts';
import type { AppIntl } from './intl.ts';

/** A point in time: a date, milliseconds since 1970 or the platform's ISO text. */
export type Instant = Date | number | string;

/** A calendar day at a location, and optionally the time that the location's clocks show. */
export type DateObject = {
  year: number;
  /** 0 to 11. */
  month: number;
  day: number;
  /** 24 is the end of the day. */
  hour?: number;
  minute?: number;
};

type LooseDateObject = Pick<DateObject, 'year'> & Partial<DateObject>;

/** A day as routes carry it: "2024-03-05". */
export type DateQuerystring = string;

type InstantInTimezone = { date: Instant; timezoneId?: string };
type DayInTimezone = { dateObject: LooseDateObject; timezoneId?: string };

export const MINUTE = 60_000;
export const DAY = 86_400_000;

/** Milliseconds by which a zone, by default the device's, is ahead of UTC at that instant. */
export function zoneOffset(instant: Instant, timeZone?: string): number {
  const time = toTime(instant);
  if (!timeZone) return -new Date(time).getTimezoneOffset() * 60_000;
  // Clocks change at most once a UTC day, so equal offsets at both its ends hold all day.
  const day = Math.floor(time / DAY);
  const offset = offsetAtDayStart(day, timeZone);
  return offset === offsetAtDayStart(day + 1, timeZone) ? offset : readOffset(time, timeZone);
}

/** The wall clock time of a zone as a `Date`, to be read with `getUTCHours` and the like. */
export function getDateLocalized(date: Instant, timeZone?: string): Date {
  const wallClock = new Date(toTime(date) + zoneOffset(date, timeZone));
  wallClock.setUTCMilliseconds(0);
  return wallClock;
}

/** Positive where the location's clocks are ahead of the device's. */
export function getTimezoneLocalOffsetDiff({ date, timezoneId }: InstantInTimezone): number {
  return zoneOffset(date, timezoneId) - zoneOffset(date);
}

/** A time that comes twice, as clocks go back, means the first. A skipped one moves on by the gap. */
export function getDateFromDateObject({
  date,
  timezoneId,
}: {
  date: LooseDateObject;
  timezoneId?: string;
}): Date {
  const wallClock = readAsUtc(date);
  const before = wallClock - zoneOffset(wallClock - DAY, timezoneId);
  const after = wallClock - zoneOffset(wallClock + DAY, timezoneId);
  const shown = [before, after].filter((time) => time + zoneOffset(time, timezoneId) === wallClock);
  return new Date(shown.length > 0 ? Math.min(...shown) : before);
}

export function getDateStartInTimezone({ dateObject, timezoneId }: DayInTimezone): Date {
  return getDateFromDateObject({ date: { ...dateObject, hour: 0, minute: 0 }, timezoneId });
}

/** The start of the next day. */
export function getDateEndInTimezone({ dateObject, timezoneId }: DayInTimezone): Date {
  return getDateFromDateObject({ date: { ...dateObject, hour: 24, minute: 0 }, timezoneId });
}

export function getDateObjectFromInTimezone({ date, timezoneId }: InstantInTimezone) {
  const wallClock = getDateLocalized(date, timezoneId);
  return getDateObject(wallClock.getUTCFullYear(), wallClock.getUTCMonth(), wallClock.getUTCDate());
}

export function getDateTimeObjectInTimezone({ date, timezoneId }: InstantInTimezone) {
  const wallClock = getDateLocalized(date, timezoneId);
  return {
    ...getDateObjectFromInTimezone({ date, timezoneId }),
    hour: wallClock.getUTCHours(),
    minute: wallClock.getUTCMinutes(),
  };
}

export function getDateObject(year: number, month = 0, day = 1) {
  return { year, month, day };
}

export function getDateQuerystring({ year, month = 0, day = 1 }: LooseDateObject): DateQuerystring {
  return `${year}-${twoDigits(month + 1)}-${twoDigits(day)}`;
}

export function getDateObjectFromQuerystring(text: DateQuerystring): DateObject {
  const [year = NaN, month = NaN, day = NaN] = text.split('-').map(Number);
  return { year, month: month - 1, day };
}

/** "2024-13-45" is valid, too: months and days roll over. */
export function isDateQuerystringValid(value: unknown): value is DateQuerystring {
  return typeof value === 'string' && !Number.isNaN(readAsUtc(getDateObjectFromQuerystring(value)));
}

export function getWeekdayFromObject({ year, month, day }: LooseDateObject): number {
  return new Date(readAsUtc({ year, month, day })).getUTCDay();
}

export function isIntervalNow(start: Instant, end: Instant, now: Instant): boolean {
  return isTimeInBetween(start, now, end);
}

export function isTimeInBetween(a: Instant, b: Instant, c: Instant): boolean {
  return toTime(a) < toTime(b) && toTime(b) < toTime(c);
}

/** Whether two spans overlap. Those that only touch don't. */
export function isIntervalInInterval(
  aStart: Instant,
  aEnd: Instant,
  bStart: Instant,
  bEnd: Instant,
): boolean {
  return toTime(bStart) < toTime(aEnd) && toTime(bEnd) > toTime(aStart);
}

export function addDays(date: Instant, days: number): Date {
  const moved = new Date(date);
  moved.setDate(moved.getDate() + days);
  return moved;
}

export function subtractDays(date: Instant, days: number): Date {
  return addDays(date, -days);
}

/** Adds months on the device's calendar; the 31st becomes the last day of a shorter month. */
export function addMonths(date: Instant, months: number): Date {
  const moved = new Date(date);
  const day = moved.getDate();
  moved.setMonth(moved.getMonth() + months);
  if (moved.getDate() !== day) moved.setDate(0);
  return moved;
}

export function subtractMonths(date: Instant, months: number): Date {
  return addMonths(date, -months);
}

export function addYears(date: Instant, years: number): Date {
  return addMonths(date, years * 12);
}

export function getWeekStart(locale: string): 0 | 1 {
  return locale === 'en' || locale === 'ko' ? 0 : 1;
}

export function isWeekStartsFromSunday(locale: string): boolean {
  return getWeekStart(locale) === 0;
}

/** The weekday's index in the week of the interface language, from 0. */
export function getWeekdayLocalized({ date, intl }: { date: Instant; intl: { locale: string } }): number {
  return (7 + new Date(date).getDay() - getWeekStart(intl.locale)) % 7;
}

/** In UTC: as local midnight, it would be another day once the phone has changed its zone. */
export function formatCalendarDay(
  intl: AppIntl,
  { year, month, day }: LooseDateObject,
  options: Intl.DateTimeFormatOptions,
): string {
  return intl.formatDate(readAsUtc({ year, month, day }), { ...options, timeZone: 'UTC' });
}

/** The weekday's name, by its index in the week of the interface language. */
export function getWeekDayFormattedLong({ intl, weekday }: { intl: AppIntl; weekday: number }): string {
  // 1 March 2021 is a Monday.
  const day = { year: 2021, month: 2, day: weekday + getWeekStart(intl.locale) };
  return formatCalendarDay(intl, day, { weekday: 'long' });
}

const getClock = cacheFormatters((options: { timeZone: string }) =>
  makeDateFormatter('en-US', {
    year: 'numeric',
    month: '2-digit',
    day: '2-digit',
    hour: 'numeric',
    minute: '2-digit',
    second: '2-digit',
    hourCycle: 'h23',
    ...options,
  }),
);

const offsetsAtDayStart = new Map<string, number>();

function offsetAtDayStart(day: number, timeZone: string): number {
  const key = `${day} ${timeZone}`;
  const offset = offsetsAtDayStart.get(key) ?? readOffset(day * DAY, timeZone);
  offsetsAtDayStart.set(key, offset);
  return offset;
}

function readOffset(time: number, timeZone: string): number {
  // `Intl` formatters throw for invalid dates.
  if (Number.isNaN(new Date(time).getTime())) return NaN;
  const instant = Math.floor(time / 1000) * 1000;
  // "03/05/2024, 09:00:00"
  const [month = NaN, day, year = NaN, hour, minute, second = 0] =
    getClock({ timeZone }).format(instant).match(/\d+/g)?.map(Number) ?? [];
  return readAsUtc({ year, month: month - 1, day, hour, minute }) + second * 1000 - instant;
}

function readAsUtc({ year, month = 0, day = 1, hour = 0, minute = 0 }: LooseDateObject): number {
  return Date.UTC(year, month, day, hour, minute);
}

function toTime(instant: Instant): number {
  return typeof instant === 'number' ? instant : new Date(instant).getTime();
}

function twoDigits(value: number): string {
  return String(value).padStart(2, '0');
}
