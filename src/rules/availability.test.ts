import { describe, expect, test } from 'vitest';

import {
  getBookingMinDurationMsec,
  getBookingPeriod,
  getBookingPeriodAvailabilityLimit,
  getSeatsAvailable,
  getSeatsBooked,
  getSeatsWanted,
  getSlotsAvailable,
  isResourceBookingDateLimitExceed,
} from './availability.ts';
import { getDateObjectFromQuerystring, getDateQuerystring } from './dates.ts';
import type { BookingPeriod } from './records/locations.ts';
import type { RoleType } from './records/roles.ts';
import type { ScheduleItem } from './records/schedules.ts';

describe('the last day that can be booked', () => {
  test.each<
    [period: string | undefined, fromMidJanuary: string, fromEndOfJanuary: string, fromLeapDay: string]
  >([
    ['BOOKING_PERIOD_ONE_WEEK', '2024-01-21', '2024-02-06', '2024-03-06'],
    ['BOOKING_PERIOD_TWO_WEEKS', '2024-01-28', '2024-02-13', '2024-03-13'],
    ['BOOKING_PERIOD_ONE_MONTH', '2024-02-14', '2024-02-28', '2024-03-28'],
    ['BOOKING_PERIOD_THREE_MONTHS', '2024-04-14', '2024-04-29', '2024-05-28'],
    ['BOOKING_PERIOD_SIX_MONTHS', '2024-07-14', '2024-07-30', '2024-08-28'],
    ['BOOKING_PERIOD_ONE_YEAR', '2025-01-14', '2025-01-30', '2025-02-27'],
    [undefined, '2024-01-15', '2024-01-31', '2024-02-29'],
    ['constructor', '2024-01-15', '2024-01-31', '2024-02-29'],
  ])('%s ahead', (period, ...lastDays) => {
    const days = ['2024-01-15', '2024-01-31', '2024-02-29'].map((today) =>
      getBookingPeriodAvailabilityLimit({
        dateObject: getDateObjectFromQuerystring(today),
        period: period as BookingPeriod,
      }),
    );
    expect(days.map(getDateQuerystring)).toEqual(lastDays);
  });

  test.each([
    // At this moment it is the 16th in Tokyo and still the 15th in Honolulu.
    ['Asia/Tokyo', '2024-01-22', '2024-01-23'],
    ['Pacific/Honolulu', '2024-01-21', '2024-01-22'],
    // Days beyond the end of a month roll over.
    ['Pacific/Honolulu', '2023-12-52', '2023-12-53'],
  ])('is counted from today in %s', (timezoneId, last, next) => {
    const isBeyond = (dateQuerystring: string) =>
      isResourceBookingDateLimitExceed({
        dateQuerystring,
        nowTimestamp: Date.parse('2024-01-15T20:00:00Z'),
        period: 'BOOKING_PERIOD_ONE_WEEK',
        timezoneId,
      });
    expect([last, next].map(isBeyond)).toEqual([false, true]);
  });

  test('depends on the type of resource', () => {
    const organization = { deskBookingPeriod: 'BOOKING_PERIOD_ONE_WEEK' } as const;
    expect(getBookingPeriod({ organization, type: 'dedicatedDesk' })).toBe('BOOKING_PERIOD_ONE_WEEK');
    expect(getBookingPeriod({ organization, type: 'room' })).toBeUndefined();
  });
});

describe('the slots of a resource', () => {
  // A Friday in Tokyo: open from midnight to three in UTC.
  const dateObject = { year: 2024, month: 2, day: 8 };
  const hours = (from: string, to: string): ScheduleItem => ({ days: { friday: true }, hours: { from, to } });
  const organization = {
    timezoneId: 'Asia/Tokyo',
    schedule: {
      default: { items: [hours('9:00', '12:00')] },
      public: { enabled: true, items: [hours('9:00', '12:00')], closedDays: ['03-08'] },
    },
  };
  const desk = { capacity: 4, minimumTime: 60, maximumTime: 480, bookingStepMinutes: 30 };
  const membershipRoleType: RoleType = 'MEMBER_ROLE_TYPE';
  const day = { bookings: [], dateObject, membershipRoleType, nowTimestamp: 0, organization, resource: desk };
  const at = (time: string) => `2024-03-08T${time}:00.000Z`;

  /** "00:00-01:00 4": the times in UTC, and the free seats. */
  const list = (fields: Partial<Parameters<typeof getSlotsAvailable>[0]>) =>
    getSlotsAvailable({ ...day, ...fields }).map(
      ({ startDate, endDate, seatsAvailable }) =>
        `${[startDate, endDate].map((date) => date.toISOString().slice(11, 16)).join('-')} ${seatsAvailable}`,
    );

  const five = ['00:00-01:00 4', '00:30-01:30 4', '01:00-02:00 4', '01:30-02:30 4', '02:00-03:00 4'];
  const wholeDay = { ...desk, minimumTime: 1440, bookingStepMinutes: 1440 };

  test.each<[string, Parameters<typeof list>[0], string[]]>([
    ['begin every step from opening to closing', {}, five],
    ['disappear once they are over', { nowTimestamp: Date.parse(at('01:15')) }, five.slice(1)],
    [
      'last at least one step',
      { resource: { ...desk, minimumTime: 15, bookingStepMinutes: 90 } },
      ['00:00-01:30 4', '01:30-03:00 4'],
    ],
    [
      'last a whole number of steps',
      { resource: { ...desk, minimumTime: 100, bookingStepMinutes: 60 } },
      ['00:00-02:00 4', '01:00-03:00 4'],
    ],
    [
      'last no longer than allowed',
      { resource: { ...desk, minimumTime: 100, maximumTime: 100, bookingStepMinutes: 60 } },
      ['00:00-01:40 4', '01:00-02:40 4'],
    ],
    [
      'are one for a whole-day resource, even after closing',
      { resource: wholeDay, nowTimestamp: Date.parse(at('09:00')) },
      ['00:00-03:00 4'],
    ],
    ['are none without a step', { resource: { ...desk, bookingStepMinutes: 0 } }, []],
    ['are none on a closed day of the role', { membershipRoleType: undefined }, []],
    ['are none on a weekday without hours', { dateObject: { ...dateObject, day: 9 } }, []],
    [
      'are none if opening and closing time are equal',
      { resource: { ...wholeDay, schedule: { enabled: true, default: { items: [hours('9:00', '9:00')] } } } },
      [],
    ],
    ['are none without opening hours', { organization: { timezoneId: 'Asia/Tokyo' } }, []],
    [
      'follow the hours of the resource',
      {
        resource: { ...desk, schedule: { enabled: true, default: { items: [hours('23:00', '24:00')] } } },
      },
      ['14:00-15:00 4'],
    ],
    ['have one seat without a capacity', { resource: { ...wholeDay, capacity: null } }, ['00:00-03:00 1']],
  ])('%s', (_case, fields, slots) => {
    expect(list(fields)).toEqual(slots);
  });

  test('exclude the seats that are rented or booked', () => {
    const resource = {
      ...desk,
      assignments: [{ quantity: 1, subscription: { startDate: '2024-01-01T00:00:00Z' } }],
    };
    const bookings = [
      { startDate: at('00:00'), endDate: at('01:00'), quantity: 2 },
      { startDate: at('00:30'), endDate: at('01:30'), quantity: null },
      { startDate: at('02:00'), endDate: at('03:00'), quantity: 3, deleteDate: at('00:00') },
      { startDate: '2024-03-07T23:00:00Z', endDate: at('00:00'), quantity: 3 },
    ];
    expect(list({ bookings, resource }).map((slot) => slot.slice(-1))).toEqual(['0', '0', '2', '3', '3']);
    expect(getSeatsAvailable(getSlotsAvailable({ ...day, bookings, resource }))).toBe(3);
    expect(getSeatsAvailable([])).toBe(0);
    expect(
      getSeatsBooked({ bookings, startDate: new Date(at('00:00')), endDate: new Date(at('03:00')) }),
    ).toBe(3);
  });
});

test('a whole-day booking lasts from opening to closing', () => {
  const opening = { scheduleFromMsec: 1_000_000, scheduleUntilMsec: 9_000_000 };
  expect(getBookingMinDurationMsec({ ...opening, minimumTime: 1440 })).toBe(8_000_000);
  expect(getBookingMinDurationMsec({ ...opening, minimumTime: 60 })).toBe(3_600_000);
});

test.each([
  ['3', 3],
  [2, 2],
  ['0', 1],
  ['-2', 1],
  ['1.5', 1],
  [1.5, 1],
  ['abc', 1],
  ['', 1],
  [['3', '4'], 1],
  ['99999999999999999999', 1],
  [undefined, 1],
])('a link with %j seats asks for %i', (value, seats) => {
  expect(getSeatsWanted(value)).toBe(seats);
});
