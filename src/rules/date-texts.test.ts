import humanizeDuration from 'humanize-duration';
import { afterEach, describe, expect, test, vi } from 'vitest';

import {
  formatDateTimeRange,
  formatDateTimeRelative,
  formatInterval,
  formatTimeRelativeOrDate,
  formatToday,
  getDateConfig,
  getDateTimeConfig,
  getHumanizeConfig,
  getHumanizeTimeConfig,
  getInterval,
  getRelativeInterval,
  getTimeConfig,
  selectUnit,
} from './date-texts.ts';
import { getDateFromDateObject } from './dates.ts';
import { setUses24HourClock } from './device-clock.ts';
import { createAppIntl } from './intl.ts';

const intl = createAppIntl({ locale: 'en' });
const deviceZone = Intl.DateTimeFormat().resolvedOptions().timeZone;
// Texts name a zone only if it isn't the device's, and nobody runs the tests there.
const farZone = 'Pacific/Honolulu';

afterEach(() => setUses24HourClock(() => false));

describe('a span of time', () => {
  const dateTime = getDateTimeConfig();
  const date = getDateConfig();

  test.each([
    ['2024-03-05 09:00', '2024-03-05 11:00', dateTime, 'Mar 5, 2024, 9:00 AM – 11:00 AM'],
    ['2024-03-05 23:00', '2024-03-06 01:00', dateTime, 'Mar 5, 11:00 PM – Mar 6, 2024, 1:00 AM'],
    ['2024-12-30 09:00', '2025-01-02 09:00', dateTime, 'Dec 30, 2024, 9:00 AM – Jan 2, 2025, 9:00 AM'],
    ['2024-03-05 09:00', '2024-03-05 11:00', date, 'Mar 5, 2024'],
    ['2024-03-05 09:00', '2024-03-07 11:00', date, 'Mar 5 – Mar 7, 2024'],
    ['2024-12-30 09:00', '2025-01-02 09:00', date, 'Dec 30, 2024 – Jan 2, 2025'],
  ])('from %s to %s', (start, end, options, text) => {
    for (const timeZone of [undefined, deviceZone]) {
      const range = formatDateTimeRange(intl, at(start), at(end), { ...options, timeZone });
      expect(plain(range)).toBe(text);
    }
  });

  test('names the zone at its end if the device is in another one', () => {
    const [start, end] = [at('2024-03-05 23:00', farZone), at('2024-03-06 01:00', farZone)];
    const range = formatDateTimeRange(intl, start, end, getDateTimeConfig(farZone));
    expect(plain(range)).toBe('Mar 5, 11:00 PM – Mar 6, 2024, 1:00 AM HST');
  });

  test('of whole days names the zone only if the device shows another day', () => {
    const range = (hour: string) =>
      plain(
        formatDateTimeRange(
          intl,
          at('2024-03-05 09:00', farZone),
          at(`2024-03-07 ${hour}`, farZone),
          getDateConfig(farZone),
        ),
      );
    // It is later on nearly every device: at 0:30 in Hawaii the same day, at 23:30 the next one.
    expect(range('00:30')).toBe('Mar 5 – Mar 7, 2024');
    expect(range('23:30')).toBe('Mar 5 – Mar 7, 2024, HST');
  });

  test('joins its ends with a dash between thin spaces, and equal ends to one', () => {
    expect(formatInterval('a', 'b')).toBe('a\u2009\u2013\u2009b');
    expect(formatInterval('a', 'a')).toBe('a');
  });
});

describe('a booking seen from now', () => {
  const booking = { startDate: at('2024-03-05 09:00'), endDate: at('2024-03-05 11:00'), intl };

  test.each([
    ['2024-03-04 12:00', 'Mar 5, 9:00 AM – 11:00 AM'],
    ['2023-12-31 12:00', 'Mar 5, 2024, 9:00 AM – 11:00 AM'],
    ['2024-03-05 08:00', 'Today, 9:00 AM – 11:00 AM'],
    ['2024-03-05 09:00', 'Today, 9:00 AM – 11:00 AM'],
    ['2024-03-05 10:00', 'Now until 11:00 AM'],
    ['2024-03-05 11:00', 'Today, 9:00 AM – 11:00 AM'],
  ])('at %s', (now, text) => {
    expect(plain(getRelativeInterval(booking, at(now)))).toBe(text);
  });

  test('that ends on another day names that day', () => {
    const endDate = at('2024-03-06 01:00');
    expect(plain(getRelativeInterval({ ...booking, endDate }, at('2024-03-05 10:00')))).toBe(
      'Now until Mar 6, 1:00 AM',
    );
  });

  test('with equal start and end shows both', () => {
    const start = { ...booking, endDate: booking.startDate };
    expect(plain(getRelativeInterval(start, at('2024-03-05 08:00')))).toBe('Today, 9:00 AM – 9:00 AM');
    expect(plain(getRelativeInterval(start, at('2024-03-04 08:00')))).toBe('Mar 5, 9:00 AM – 9:00 AM');
  });

  test('uses the days of the location, also for "today"', () => {
    const there = {
      startDate: at('2024-03-05 00:30', farZone),
      endDate: at('2024-03-05 23:30', farZone),
      intl,
      timezoneId: farZone,
    };
    expect(plain(getRelativeInterval(there, at('2024-03-05 00:00', farZone)))).toBe(
      'Today, 12:30 AM – 11:30 PM HST',
    );
    expect(plain(getInterval(there, at('2025-01-01 00:00', farZone)))).toBe(
      'Mar 5, 2024, 12:30 AM – 11:30 PM HST',
    );
  });
});

test.each([
  ['en', false, ['12:00 AM', '12:00 PM']],
  ['en', true, ['00:00', '12:00']],
  ['de', false, ['12:00 AM', '12:00 PM']],
  ['ko', true, ['00:00', '12:00']],
])('midnight and noon in %s, with a 24-hour clock: %s', (locale, uses24Hours, texts) => {
  setUses24HourClock(() => uses24Hours);
  const { formatTime } = createAppIntl({ locale });
  expect([0, 12].map((hour) => plain(formatTime(Date.UTC(2024, 0, 1, hour), getTimeConfig('UTC'))))).toEqual(
    texts,
  );
});

describe('the distance to a date', () => {
  const [second, minute, hour, day] = [1, 60, 3600, 86_400];

  test.each([
    ['2024-03-20', 44 * second, 'second', 44],
    ['2024-03-20', -0.4 * second, 'second', 0],
    ['2024-03-20', 45 * second, 'minute', 1],
    ['2024-03-20', 44 * minute, 'minute', 44],
    ['2024-03-20', -2.5 * minute, 'minute', -2],
    ['2024-03-20', 45 * minute, 'hour', 1],
    ['2024-03-20', 21.4 * hour, 'hour', 21],
    ['2024-03-20', 22 * hour, 'day', 1],
    ['2024-03-20', 4.4 * day, 'day', 4],
    ['2024-03-20', -6 * day, 'week', -1],
    ['2024-03-03', -6 * day, 'month', -1],
    ['2024-01-02', -3 * day, 'day', -3],
    ['2024-01-02', -6 * day, 'year', -1],
  ])('from %s, %d seconds', (now, seconds, unit, value) => {
    const from = at(`${now} 12:00`);
    expect(selectUnit(from, from.getTime() + seconds * 1000)).toEqual({ unit, value });
  });

  test('is written in words', () => {
    const now = at('2024-03-20 12:00');
    expect(formatDateTimeRelative(intl, at('2024-03-19 12:00'), {}, now)).toBe('yesterday');
    expect(formatDateTimeRelative(intl, now.getTime() + 50_000, {}, now)).toBe('now');
    expect(formatTimeRelativeOrDate(intl, at('2024-03-20 09:00'), now)).toBe('3 hours ago');
    expect(formatTimeRelativeOrDate(intl, at('2024-03-05 12:00'), now)).toBe('March 5');
    expect(formatTimeRelativeOrDate(intl, at('2023-03-05 12:00'), now)).toBe('March 5, 2023');
    expect(formatToday({ intl: createAppIntl({ locale: 'ru' }) })).toBe('Сегодня');
  });
});

test.each([
  ['en-GB', '1 hour 30 minutes'],
  ['ko', '1시간 30분'],
  ['ru', '1 час 30 минут'],
  ['xx', '1 hour 30 minutes'],
])('a duration in %s', (locale, text) => {
  expect(humanizeDuration(90 * 60_000, getHumanizeTimeConfig(locale))).toBe(text);
});

test('durations in months and years are whole numbers', () => {
  const inUnit = (days: number, unit: 'mo' | 'y') =>
    humanizeDuration(days * 86_400_000, getHumanizeConfig('en', { units: [unit] }));
  expect([inUnit(30, 'mo'), inUnit(90, 'mo'), inUnit(180, 'mo'), inUnit(365, 'y')]).toEqual([
    '1 month',
    '3 months',
    '6 months',
    '1 year',
  ]);
});

describe('faults of devices and servers', () => {
  test('an unknown time zone falls back to the one of the device', () => {
    const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
    const text = formatDateTimeRange(
      intl,
      at('2024-03-05 09:00'),
      at('2024-03-05 11:00'),
      getDateTimeConfig('Europe/Atlantis'),
    );
    expect(plain(text)).toBe('Mar 5, 2024, 9:00 AM – 11:00 AM');
    expect(warn).toHaveBeenCalled();
    warn.mockRestore();
  });

  test('a missing date gives no text', () => {
    expect(intl.formatDate(undefined, getDateConfig(farZone))).toBe('');
    expect(formatTimeRelativeOrDate(intl, 'soon', Date.now())).toBe('');
  });
});

test('a long list reuses its formatters', () => {
  const DateTimeFormat = vi.spyOn(Intl, 'DateTimeFormat');
  const german = createAppIntl({ locale: 'de' });
  const hour = 3_600_000;
  for (let row = 0; row < 1000; row += 1) {
    const startDate = Date.UTC(2024, 0, 1) + row * 7 * hour;
    getRelativeInterval(
      { startDate, endDate: startDate + hour, intl: german, timezoneId: farZone },
      startDate,
    );
  }
  expect(DateTimeFormat.mock.calls.length).toBeLessThan(10);
  DateTimeFormat.mockRestore();
});

function at(wallClock: string, timezoneId?: string): Date {
  const [year, month, day, hour, minute] = wallClock.split(/\D/).map(Number) as [number, ...number[]];
  return getDateFromDateObject({ date: { year, month: month! - 1, day, hour, minute }, timezoneId });
}

/** Some engines put narrow spaces before AM and PM. */
function plain(text: string): string {
  return text.replace(/[\u2009\u202f]/g, ' ');
}
