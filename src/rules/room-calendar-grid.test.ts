import { afterEach, expect, test } from 'vitest';

import { getDateFromDateObject } from './dates.ts';
import { setUses24HourClock } from './device-clock.ts';
import { createAppIntl } from './intl.ts';
import {
  getCalendarLabels,
  getCalendarTop,
  getGMT,
  getScrollPositionX,
  getScrollPositionY,
  getTimezoneGMTByOffset,
} from './room-calendar-grid.ts';
import type { CalendarAxisXItem } from './room-calendar.ts';

const timezoneId = 'Europe/Berlin';
const span = { from: 480, until: 1200 };

function at(day: number, hour: number, minute = 0): number {
  return getDateFromDateObject({ date: { year: 2024, month: 2, day, hour, minute }, timezoneId }).getTime();
}

/** Days of March; on the last one, clocks go forward. */
function columns(...days: number[]): CalendarAxisXItem[] {
  return days.map((day) => ({
    ...({} as CalendarAxisXItem),
    dateObject: { year: 2024, month: 2, day },
    scheduleFromMsec: at(day, 0),
    scheduleUntilMsec: at(day, 24),
  }));
}

afterEach(() => setUses24HourClock(() => false));

test.each([
  ['9:00', at(5, 9), 120],
  ['before the first time', at(5, 7, 30), 0],
  ['after midnight', at(6, 1), 1440],
])('%s stands beside its label', (_case, instant, top) => {
  expect(getCalendarTop(instant, columns(5)[0]!, span, timezoneId)).toBe(top);
});

test('a time after a clock change stands beside its label, too', () => {
  expect(getCalendarTop(at(31, 9), columns(31)[0]!, { from: 0, until: 1440 }, timezoneId)).toBe(9 * 120);
});

test.each([
  [span, 13, '08:00 0', '20:00 1440'],
  [{ from: 490, until: 1125 }, 11, '08:10 0', '18:00 1180'],
  // 8:50 is too near to 9:00 for a label.
  [{ from: 530, until: 1440 }, 16, '09:00 20', '00:00 1820'],
])('%j has %i labels, from %s to %s', (shown, count, first, last) => {
  setUses24HourClock(() => true);
  const labels = getCalendarLabels(shown, createAppIntl({ locale: 'en' })).map(
    ({ text, top }) => `${text} ${top}`,
  );
  expect([labels.length, labels[0], labels.at(-1)]).toEqual([count, first, last]);
});

test.each([
  ['in the first hour', at(5, 8, 50), 0],
  ['later', at(5, 10, 37), 206],
  ['after closing', at(5, 21), 0],
])('the calendar starts an hour before now: %s', (_case, now, y) => {
  expect(getScrollPositionY(span, now, timezoneId)).toBe(y);
});

test('the calendar starts at the column of today', () => {
  expect(getScrollPositionX(columns(3, 4, 5, 6), { year: 2024, month: 2, day: 5 })).toBe(336);
});

test('the corner shows the offset, or both when clocks change', () => {
  expect(getGMT(columns(5, 6), timezoneId)).toBe('GMT +01:00');
  expect(getGMT(columns(30, 31), timezoneId)).toBe('GMT +01:00 +02:00');
  expect([330, -90, -30, 0].map(getTimezoneGMTByOffset)).toEqual(['+05:30', '-01:30', '-00:30', '+00:00']);
});
