import { describe, expect, test } from 'vitest';

import {
  addDays,
  addMonths,
  addYears,
  getDateEndInTimezone,
  getDateFromDateObject,
  getDateObjectFromQuerystring,
  getDateQuerystring,
  getDateStartInTimezone,
  getDateTimeObjectInTimezone,
  getWeekDayFormattedLong,
  getWeekdayLocalized,
  isDateQuerystringValid,
  isIntervalInInterval,
  isIntervalNow,
  subtractMonths,
} from './dates.ts';
import { createAppIntl } from './intl.ts';

// Run these with several TZ values: most faults only show if device and location differ in zone.

describe('the instant of a time at a location', () => {
  test.each([
    ['Asia/Tokyo', '2024-03-05 09:00', '2024-03-05T00:00:00.000Z'],
    ['Asia/Kathmandu', '2024-03-05 09:00', '2024-03-05T03:15:00.000Z'],
    ['Europe/Berlin', '2024-03-31 01:59', '2024-03-31T00:59:00.000Z'],
    ['Europe/Berlin', '2024-03-31 09:00', '2024-03-31T07:00:00.000Z'],
    ['America/New_York', '2024-11-03 09:00', '2024-11-03T14:00:00.000Z'],
    // Skipped, since clocks go from 2:00 to 3:00: moves on by an hour.
    ['Europe/Berlin', '2024-03-31 02:30', '2024-03-31T01:30:00.000Z'],
    // Shown twice, since clocks go back from 3:00 to 2:00: the first.
    ['Europe/Berlin', '2024-10-27 02:30', '2024-10-27T00:30:00.000Z'],
    // In order: a skipped midnight, one after a repeated 23:30, a skipped day.
    ['Asia/Beirut', '2024-03-31 00:00', '2024-03-30T22:00:00.000Z'],
    ['America/Sao_Paulo', '2018-02-18 00:00', '2018-02-18T03:00:00.000Z'],
    ['Pacific/Apia', '2011-12-30 12:00', '2011-12-30T22:00:00.000Z'],
  ])('%s %s', (timezoneId, wallClock, instant) => {
    const [year, month, day, hour, minute] = wallClock.split(/\D/).map(Number) as [number, ...number[]];
    const date = { year, month: month! - 1, day, hour, minute };
    expect(getDateFromDateObject({ date, timezoneId }).toISOString()).toBe(instant);
  });

  test('uses the zone of the device by default', () => {
    const date = { year: 2024, month: 2, day: 31, hour: 9 };
    expect(getDateFromDateObject({ date })).toEqual(new Date(2024, 2, 31, 9));
  });
});

test('a day at a location lasts from midnight to midnight, also when clocks change', () => {
  const dateObject = { year: 2024, month: 9, day: 27, hour: 15 };
  const day = { dateObject, timezoneId: 'Europe/Berlin' };
  expect(getDateStartInTimezone(day).toISOString()).toBe('2024-10-26T22:00:00.000Z');
  expect(getDateEndInTimezone(day).toISOString()).toBe('2024-10-27T23:00:00.000Z');
});

test.each([
  ['2024-03-31T00:59:59.999Z', 'Europe/Berlin', [2024, 2, 31, 1, 59]],
  ['2024-03-31T01:00:00.000Z', 'Europe/Berlin', [2024, 2, 31, 3, 0]],
  ['2024-12-31T15:00:00.000Z', 'Asia/Tokyo', [2025, 0, 1, 0, 0]],
  ['2024-03-05T04:59:00.000Z', 'America/New_York', [2024, 2, 4, 23, 59]],
])('at %s the clocks of %s show %j', (date, timezoneId, [year, month, day, hour, minute]) => {
  expect(getDateTimeObjectInTimezone({ date, timezoneId })).toEqual({ year, month, day, hour, minute });
});

describe('the day in a route', () => {
  test('is written with two digits and read back', () => {
    expect(getDateQuerystring({ year: 2024, month: 0, day: 5 })).toBe('2024-01-05');
    expect(getDateQuerystring({ year: 2024 })).toBe('2024-01-01');
    expect(getDateObjectFromQuerystring('2024-12-31')).toEqual({ year: 2024, month: 11, day: 31 });
  });

  test.each([undefined, 20240305, '', 'today', '2024-03', '2024-xx-01', '1e9-1-1'])(
    'is invalid in %j',
    (value) => expect(isDateQuerystringValid(value)).toBe(false),
  );

  test.each(['2024-03-05', '2024-13-45', '2024--05'])('%s can be shown', (value) => {
    expect(isDateQuerystringValid(value)).toBe(true);
    const dateObject = getDateObjectFromQuerystring(value);
    for (const timezoneId of ['Pacific/Kiritimati', 'Pacific/Pago_Pago']) {
      const start = getDateStartInTimezone({ dateObject, timezoneId });
      const end = getDateEndInTimezone({ dateObject, timezoneId });
      expect(end.getTime() - start.getTime()).toBe(86_400_000);
    }
  });
});

test.each([
  [addMonths, '2023-01-31', 1, '2023-02-28'],
  [addMonths, '2024-01-30', 1, '2024-02-29'],
  [addMonths, '2024-10-31', 3, '2025-01-31'],
  [subtractMonths, '2023-03-31', 1, '2023-02-28'],
  [addYears, '2024-02-29', 1, '2025-02-28'],
  [addYears, '2024-02-29', 4, '2028-02-29'],
  [addDays, '2024-12-31', 1, '2025-01-01'],
])('%o of %s by %i is %s', (move, from, by, to) => {
  const date = new Date(`${from}T12:00`);
  expect(move(date, by)).toEqual(new Date(`${to}T12:00`));
  expect(date).toEqual(new Date(`${from}T12:00`));
});

test('spans that only touch do not overlap, and a span is not running at its very start', () => {
  expect(isIntervalInInterval(10, 20, 20, 30)).toBe(false);
  expect(isIntervalInInterval(20, 30, 10, 20)).toBe(false);
  expect(isIntervalInInterval(10, 20, 19, 30)).toBe(true);
  expect(isIntervalNow(10, 20, 10)).toBe(false);
  expect(isIntervalNow(10, 20, 11)).toBe(true);
});

test.each([
  ['en', 'Sunday', 0],
  ['ko', '일요일', 0],
  ['en-GB', 'Monday', 6],
  ['ar', 'الاثنين', 6],
])('the week of %s begins on %s', (locale, firstDay, sunday) => {
  const intl = createAppIntl({ locale });
  expect(getWeekDayFormattedLong({ intl, weekday: 0 })).toBe(firstDay);
  expect(getWeekdayLocalized({ date: new Date(2024, 2, 3), intl })).toBe(sunday);
});
