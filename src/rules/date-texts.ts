import humanizeDuration from 'humanize-duration';

import { DAY, getDateObjectFromInTimezone, isIntervalNow, zoneOffset, type Instant } from './dates.ts';
import { uses24HourClock } from './device-clock.ts';
import type { AppIntl } from './intl.ts';
import { getISO6391 } from './locales.ts';
import { joinTexts } from './punctuation.ts';

type FormatOptions = Intl.DateTimeFormatOptions;

export function getDateConfig(timeZone?: string): FormatOptions {
  return { year: 'numeric', month: 'short', day: 'numeric', timeZone };
}

export function getDateWithMonthLongConfig(timeZone?: string): FormatOptions {
  return { year: 'numeric', month: 'long', day: 'numeric', timeZone };
}

export function getTimeConfig(timeZone?: string): FormatOptions {
  return { hour: 'numeric', minute: 'numeric', timeZone, hour12: !uses24HourClock() };
}

export function getDateTimeConfig(timeZone?: string): FormatOptions {
  return { ...getDateConfig(timeZone), ...getTimeConfig(timeZone) };
}

export function getDateTimeLongConfig(timeZone?: string): FormatOptions {
  return { ...getDateWithMonthLongConfig(timeZone), ...getTimeConfig(timeZone) };
}

/** Adds the zone's name if the device's zone would give another text. */
export function formatDate(intl: AppIntl, date: Instant, options: FormatOptions): string {
  return formatWithZone(intl.formatDate, date, options);
}

export function formatTime(intl: AppIntl, date: Instant, options: FormatOptions): string {
  return formatWithZone(intl.formatTime, date, options);
}

export function formatToday({ intl }: { intl: AppIntl }): string {
  return capitalizeFirstLetter(intl.formatRelativeTime(0, 'day', { numeric: 'auto' }));
}

/** Many languages write the names of months and weekdays in lower case. */
export function capitalizeFirstLetter(text: string): string {
  return text.charAt(0).toUpperCase() + text.slice(1);
}

type DateArguments = { date: Instant; intl: AppIntl; timezoneId?: string };

export function isDateToday({ date, timezoneId }: DateArguments, now: Instant): boolean {
  return isSameDay(date, now, timezoneId);
}

export function isYearToday({ date, timezoneId }: DateArguments, now: Instant): boolean {
  return isSameYear(date, now, timezoneId);
}

/** For the start of a span: only its end names the zone. */
export function formatDateTimeFromOptimizedInTimezone({
  date,
  dateNow,
  intl,
  timezoneId,
}: DateArguments & { dateNow: Instant }): string {
  return intl.formatDate(date, getDateTimeOptimizedConfig(date, dateNow, timezoneId));
}

export function formatDateTimeToOptimizedInTimezone({
  date,
  dateNow,
  intl,
  timezoneId,
}: DateArguments & { dateNow: Instant }): string {
  return formatDate(intl, date, getDateTimeOptimizedConfig(date, dateNow, timezoneId));
}

export function formatInterval(from: string, to: string): string {
  return from === to ? from : `${from}\u2009\u2013\u2009${to}`;
}

/** A span without what both ends share: "Mar 5, 2024, 9:00 AM – 11:00 AM", "Mar 5 – Mar 7, 2024". */
export function formatDateTimeRange(
  intl: AppIntl,
  start: Instant,
  end: Instant,
  options: FormatOptions,
): string {
  const startText = intl.formatDate(start, options);
  if (startText === intl.formatDate(end, options)) return startText;
  if ((options.hour || options.minute) && isSameDay(start, end, options.timeZone)) {
    const timeOptions = { ...options, year: undefined, month: undefined, day: undefined };
    return formatInterval(startText, formatTime(intl, end, timeOptions));
  }
  return formatInterval(
    isSameYear(start, end, options.timeZone) ? intl.formatDate(start, withoutYear(options)) : startText,
    formatDate(intl, end, options),
  );
}

type IntervalArguments = { startDate: Instant; endDate: Instant; intl: AppIntl; timezoneId?: string };

/** "Mar 5, 9:00 AM – 11:00 AM" */
export function getInterval(
  { startDate, endDate, intl, timezoneId }: IntervalArguments,
  now: Instant,
): string {
  return formatInterval(
    formatDateTimeFromOptimizedInTimezone({ date: startDate, dateNow: now, intl, timezoneId }),
    getIntervalEnd({ startDate, endDate, intl, timezoneId }, now),
  );
}

/** As `getInterval`, but "Now until 11:00 AM" while it runs and "Today, 9:00 AM – 11:00 AM" on its day. */
export function getRelativeInterval(
  { startDate, endDate, intl, timezoneId }: IntervalArguments,
  now: Instant,
): string {
  if (isIntervalNow(startDate, endDate, now)) {
    return intl.formatMessage(
      { id: 'component-button-booking-interval-now-until', defaultMessage: 'Now until {timeUntil}' },
      { timeUntil: getIntervalEnd({ startDate, endDate, intl, timezoneId }, now) },
    );
  }
  if (isSameDay(startDate, now, timezoneId)) {
    return formatInterval(
      joinTexts(intl, [formatToday({ intl }), intl.formatTime(startDate, getTimeConfig(timezoneId))]),
      getIntervalEnd({ startDate, endDate, intl, timezoneId }, now),
    );
  }
  return getInterval({ startDate, endDate, intl, timezoneId }, now);
}

type RelativeUnit = 'second' | 'minute' | 'hour' | 'day' | 'week' | 'month' | 'year';

export function selectUnit(from: Instant, to: Instant): { unit: RelativeUnit; value: number } {
  const [start, end] = [new Date(from), new Date(to)];
  const seconds = (end.getTime() - start.getTime()) / 1000;
  if (Math.abs(seconds) < 45) return { unit: 'second', value: round(seconds) };
  if (Math.abs(seconds / 60) < 45) return { unit: 'minute', value: round(seconds / 60) };
  const hours = seconds / 3600;
  if (Math.abs(hours) < 22) return { unit: 'hour', value: round(hours) };
  const days = hours / 24;
  if (Math.abs(days) < 5) return { unit: 'day', value: round(days) };
  const years = end.getFullYear() - start.getFullYear();
  if (years !== 0) return { unit: 'year', value: years };
  const months = end.getMonth() - start.getMonth();
  if (months !== 0) return { unit: 'month', value: months };
  return { unit: 'week', value: round(days / 7) };
}

/** `now` can be a minute old: something just created must not show as "in 20 seconds". */
function selectUnitFromNow(now: Instant, date: Instant) {
  const ahead = new Date(date).getTime() - new Date(now).getTime();
  return selectUnit(ahead > 0 && ahead < 60_000 ? date : now, date);
}

export function formatDateTimeRelative(
  intl: AppIntl,
  date: Instant,
  options: { style?: 'long' | 'short' | 'narrow' } = {},
  now: Instant,
): string {
  const { unit, value } = selectUnitFromNow(now, date);
  return intl.formatRelativeTime(value, unit, { ...options, numeric: 'auto' });
}

export function formatTimeRelativeOrDate(intl: AppIntl, date: Instant, now: Instant): string {
  const { unit, value } = selectUnitFromNow(now, date);
  if (unit === 'second' || unit === 'minute' || unit === 'hour' || unit === 'day') {
    return intl.formatRelativeTime(value, unit, { numeric: 'auto' });
  }
  const options = getDateWithMonthLongConfig();
  return intl.formatDate(date, isSameYear(date, now) ? withoutYear(options) : options);
}

export type HumanizeConfig = humanizeDuration.Options;

export function getHumanizeConfig(
  locale: string,
  { units }: { units: HumanizeConfig['units'] },
): HumanizeConfig {
  const language = getISO6391(locale);
  const languages: string[] = humanizeDuration.getSupportedLanguages();
  return {
    delimiter: ' ',
    language: languages.includes(language) ? language : 'en',
    round: true,
    spacer: locale === 'ko' ? '' : ' ',
    units,
    // The library's Arabic digits would differ from dates and prices.
    ...(language === 'ar' && { digitReplacements: ['0', '1', '2', '3', '4', '5', '6', '7', '8', '9'] }),
  };
}

export function getHumanizeDateConfig(locale: string): HumanizeConfig {
  return getHumanizeConfig(locale, { units: ['d', 'h', 'm'] });
}

export function getHumanizeTimeConfig(locale: string): HumanizeConfig {
  return getHumanizeConfig(locale, { units: ['h', 'm'] });
}

function formatWithZone(format: AppIntl['formatDate'], date: Instant, options: FormatOptions): string {
  const ahead = zoneOffset(date, options.timeZone) - zoneOffset(date);
  if (ahead === 0) return format(date, options);
  const showsOtherTime = options.hour && options.minute && ahead % DAY !== 0;
  if (!showsOtherTime) {
    const text = format(date, options);
    if (text === format(date, { ...options, timeZone: undefined })) return text;
  }
  return format(date, { ...options, timeZoneName: 'short' });
}

function getDateTimeOptimizedConfig(date: Instant, now: Instant, timezoneId?: string): FormatOptions {
  const options = getDateTimeConfig(timezoneId);
  return isSameYear(date, now, timezoneId) ? withoutYear(options) : options;
}

function withoutYear(options: FormatOptions): FormatOptions {
  return { ...options, year: undefined };
}

function getIntervalEnd({ startDate, endDate, intl, timezoneId }: IntervalArguments, now: Instant): string {
  return isSameDay(startDate, endDate, timezoneId)
    ? formatTime(intl, endDate, getTimeConfig(timezoneId))
    : formatDateTimeToOptimizedInTimezone({ date: endDate, dateNow: now, intl, timezoneId });
}

function isSameYear(a: Instant, b: Instant, timezoneId?: string): boolean {
  return getYear(a, timezoneId) === getYear(b, timezoneId);
}

function isSameDay(a: Instant, b: Instant, timezoneId?: string): boolean {
  const [dayA, dayB] = [a, b].map((date) => getDateObjectFromInTimezone({ date, timezoneId }));
  return dayA!.year === dayB!.year && dayA!.month === dayB!.month && dayA!.day === dayB!.day;
}

function getYear(date: Instant, timezoneId?: string): number {
  return getDateObjectFromInTimezone({ date, timezoneId }).year;
}

// Math.round gives -0 for small negative values.
function round(value: number): number {
  return Math.round(value) + 0;
}
