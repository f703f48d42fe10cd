import { describe, expect, test } from 'vitest';

import {
  getListOfTimePoints,
  getPickedTime,
  isNewDayClosed,
  moveToDay,
  moveEnd,
  moveStart,
  type BookingRange,
  type RangeLimits,
} from './booking-range.ts';
import { getDateFromDateObject } from './dates.ts';

const HOUR = 3_600_000;
const timezoneId = 'Asia/Tokyo';

describe('changing a booking from 12 to 14, with opening hours from 9 to 18', () => {
  const range = { start: at('12:00'), end: at('14:00') };
  const limits: RangeLimits = {
    opening: at('9:00'),
    closing: at('18:00'),
    minDuration: HOUR,
    maxDuration: 4 * HOUR,
  };
  const sameLength = { ...limits, minDuration: 2 * HOUR, maxDuration: 2 * HOUR };

  test.each<[string, string, RangeLimits, string]>([
    ['leaves the end alone', '11:00', limits, '11:00-14:00'],
    ['moves the end if the booking gets too long', '9:30', limits, '9:30-13:30'],
    ['moves the end if the booking gets too short', '13:30', limits, '13:30-14:30'],
    ['leaves room for the shortest booking', '17:30', limits, '17:00-18:00'],
    ['is not before opening', '7:00', limits, '9:00-13:00'],
    ['keeps a fixed length', '15:00', sameLength, '15:00-17:00'],
    ['keeps a fixed length before closing', '17:00', sameLength, '16:00-18:00'],
  ])('a new start %s', (_case, time, given, moved) => {
    expect(show(moveStart(range, at(time), given))).toBe(moved);
  });

  test.each<[string, string, Parameters<typeof moveEnd>[2], string]>([
    ['leaves the start alone', '15:00', limits, '12:00-15:00'],
    ['moves the start if the booking gets too long', '17:00', limits, '13:00-17:00'],
    ['moves the start if the booking gets too short', '11:30', limits, '10:30-11:30'],
    ['moves the start no further than opening', '9:15', limits, '9:00-10:00'],
    ['is not after closing', '20:00', limits, '14:00-18:00'],
    [
      'can extend the booking after the deadline',
      '15:00',
      { ...limits, bookedEnd: at('14:00') },
      '12:00-15:00',
    ],
    [
      'leaves the start alone after the deadline',
      '18:00',
      { ...limits, bookedEnd: at('14:00') },
      '12:00-16:00',
    ],
    [
      'can not shorten the booking after the deadline',
      '13:00',
      { ...limits, bookedEnd: at('14:00') },
      '12:00-14:00',
    ],
  ])('a new end %s', (_case, time, given, moved) => {
    expect(show(moveEnd(range, at(time), given))).toBe(moved);
  });

  test('moves a booking outside the opening hours back inside them', () => {
    const early = { start: at('7:00'), end: at('8:30') };
    const late = { start: at('17:30'), end: at('20:00') };
    expect(show(moveEnd(early, at('10:30'), limits))).toBe('9:00-10:30');
    expect(show(moveStart(late, at('16:30'), limits))).toBe('16:30-18:00');
  });
});

describe('moving a booking to another day', () => {
  // Clocks there go forward on the 31st.
  const there = 'Europe/Berlin';
  const range = { start: Date.parse('2024-03-29T13:00:00Z'), end: Date.parse('2024-03-29T18:00:00Z') };
  const sunday = { year: 2024, month: 2, day: 31 };

  test('keeps the wall clock time and the original length', () => {
    expect(moveToDay(range, sunday, { length: HOUR, timezoneId: there })).toEqual({
      start: Date.parse('2024-03-31T12:00:00Z'),
      end: Date.parse('2024-03-31T13:00:00Z'),
    });
  });

  test('takes the hours of the new day for a whole-day booking', () => {
    const wholeDay = { start: Date.parse('2024-03-31T08:00:00Z'), end: Date.parse('2024-03-31T10:00:00Z') };
    expect(moveToDay(range, sunday, { length: HOUR, timezoneId: there, wholeDay })).toBe(wholeDay);
  });

  test('is refused if the new day is closed, but not for the current day', () => {
    const organization = { timezoneId: there, schedule: { default: { items: [] } } };
    const isClosed = (bookedDate: string) => isNewDayClosed({ bookedDate, dateObject: sunday, organization });
    expect(isClosed('2024-03-30T23:30:00Z')).toBe(false);
    expect(isClosed('2024-03-30T22:30:00Z')).toBe(true);
  });
});

test.each([
  ['10:07', '9:00', '18:00', 15, '10:00'],
  ['10:08', '9:00', '18:00', 15, '10:15'],
  ['10:08', '9:10', '18:00', 30, '10:10'],
  ['10:10', '9:00', '18:00', 30, '10:00'],
  ['10:15', '9:00', '18:00', 30, '10:15'],
  ['8:00', '9:00', '18:00', 15, '9:00'],
  ['19:00', '9:00', '18:00', 15, '18:00'],
  ['0:00', '10:00', '24:00', 15, '24:00'],
  ['0:00', '0:00', '23:00', 15, '0:00'],
  ['0:00', '10:00', '18:00', 15, '10:00'],
])('%s, picked between %s and %s in steps of %i minutes, is %s', (time, from, to, minuteInterval, picked) => {
  const [hours = 0, minutes = 0] = time.split(':').map(Number);
  const limits = { date: at('9:45'), opening: at(from), latest: at(to), minuteInterval };
  expect(getPickedTime({ time: { hours, minutes }, ...limits, timezoneId })).toBe(at(picked));
});

test.each([
  ['10:00', '12:00', ['9:00', '10:00', '11:00', '12:00']],
  ['10:30', '12:00', ['9:00', '10:00', '10:30', '11:00', '12:00']],
  ['8:15', '12:00', ['8:15', '9:00', '10:00', '11:00', '12:00']],
  ['12:30', '11:30', ['9:00', '10:00', '11:00', '12:30']],
  ['10:00', '8:00', ['10:00']],
])('with %s chosen, the hours from nine to %s are %j', (selected, last, times) => {
  const points = getListOfTimePoints({
    minuteInterval: 60,
    timestampMin: at('9:00'),
    timestampMax: at(last),
    timestampSelected: at(selected),
  });
  expect(points).toEqual(times.map(at));
});

function at(time: string): number {
  const [hour, minute] = time.split(':').map(Number);
  return getDateFromDateObject({
    date: { year: 2024, month: 2, day: 8, hour, minute },
    timezoneId,
  }).getTime();
}

function show({ start, end }: BookingRange): string {
  const toTime = (time: number) => {
    const minutes = (time - at('0:00')) / 60_000;
    return `${Math.floor(minutes / 60)}:${String(minutes % 60).padStart(2, '0')}`;
  };
  return `${toTime(start)}-${toTime(end)}`;
}
