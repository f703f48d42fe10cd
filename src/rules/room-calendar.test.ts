import { describe, expect, test } from 'vitest';

import { getDateFromDateObject, getDateObjectFromQuerystring, getDateTimeObjectInTimezone } from './dates.ts';
import { createAppIntl } from './intl.ts';
import type { Booking } from './records/bookings.ts';
import type { Organization } from './records/locations.ts';
import type { Resource } from './records/resources.ts';
import type { RoleType } from './records/roles.ts';
import type { ScheduleItem } from './records/schedules.ts';
import {
  getCalendarAxisXItem,
  getCalendarPress,
  getCalendarSlots,
  getCalendarSpan,
  getRoomBookingText,
  getRoomPreparationTimeIntervalLabel,
  type CalendarAxisXItem,
  type CalendarPress,
} from './room-calendar.ts';

// Run these with several TZ values: most faults only show if device and location differ in zone.

const intl = createAppIntl({ locale: 'en' });
const timezoneId = 'Europe/Berlin';
/** Except Saturdays. */
const everyDay = { sunday: true, monday: true, tuesday: true, wednesday: true, thursday: true, friday: true };
const open = (from: string, to: string): ScheduleItem => ({ days: everyDay, hours: { from, to } });

const organization = {
  timezoneId,
  roomBookingPeriod: 'BOOKING_PERIOD_ONE_WEEK',
  schedule: {
    default: { items: [open('8:00', '20:00')] },
    public: { enabled: true, items: [open('10:00', '16:00')] },
  },
} as Organization;

const hourly = {
  id: 'room',
  type: 'room',
  minimumTime: 60,
  bookingStepMinutes: 15,
  preparationMinutes: 'PROPERTY_PREPARATION_MINUTES_ZERO_MINUTES',
} as Resource;
const prepared = {
  ...hourly,
  preparationMinutes: 'PROPERTY_PREPARATION_MINUTES_FIFTEEN_MINUTES',
} as Resource;
const wholeDay = { ...hourly, minimumTime: 1440 };

const today = '2024-03-05';

function at(time: string, day = today): number {
  const [hour, minute] = time.split(':').map(Number);
  const date = { ...getDateObjectFromQuerystring(day), hour, minute };
  return getDateFromDateObject({ date, timezoneId }).getTime();
}

function column({
  assignments,
  booked = [],
  day = today,
  hours,
  roleType = 'MEMBER_ROLE_TYPE',
  room = hourly,
}: {
  assignments?: Resource['assignments'];
  booked?: string[];
  day?: string;
  hours?: ScheduleItem;
  roleType?: RoleType | null;
  room?: Resource;
} = {}) {
  return getCalendarAxisXItem({
    bookings: booked.map((span) => {
      const [startDate, endDate] = span.split('-').map((time) => new Date(at(time, day)).toISOString());
      return { startDate, endDate } as Booking;
    }),
    dateObject: getDateObjectFromQuerystring(day),
    membershipRoleType: roleType,
    nowTimestamp: at('12:00'),
    organization,
    room: { ...room, assignments, schedule: { enabled: hours !== undefined, default: { items: [hours!] } } },
  });
}

const isPast = 'Unable to book in the past.';
const isBooked = 'This room is already booked on the selected date.';
const isTooShort = 'Selected time period is less than the minimum allowed.';

describe('a press on a free time', () => {
  test.each<[string, Parameters<typeof column>[0], pressed: string, now: string, outcome: string]>([
    ['proposes the shortest booking', {}, '14:15', '12:00', '14:15-15:15'],
    ['ends it at closing', {}, '19:45', '12:00', '19:00-20:00'],
    ['ends it at the next booking', { booked: ['15:00-16:00'] }, '14:45', '12:00', '14:00-15:00'],
    [
      'keeps preparation time before the next booking',
      { room: prepared, booked: ['10:00-12:00', '15:00-16:00'] },
      '14:30',
      '12:00',
      '13:45-14:45',
    ],
    [
      'needs preparation time on both sides',
      { room: prepared, booked: ['10:00-12:00', '13:15-14:00'] },
      '12:15',
      '12:00',
      isTooShort,
    ],
    [
      'needs no preparation time at opening',
      { room: prepared, booked: ['9:15-10:00'] },
      '8:00',
      '7:00',
      '8:00-9:00',
    ],
    ['is refused in a short gap', { booked: ['9:00-10:00', '10:45-12:00'] }, '10:00', '9:00', isTooShort],
    ['is refused within a booking', { booked: ['9:00-20:00'] }, '9:00', '8:00', isBooked],
    ['moves a past time, to end at the next step', {}, '9:00', '10:20', '9:30-10:30'],
    ['moves a past time even if a step begins now', {}, '9:00', '10:15', '9:30-10:30'],
    ['leaves a time that ends after now', {}, '9:30', '10:20', '9:30-10:30'],
    ['is refused when the gap is over', { booked: ['12:00-13:00'] }, '10:00', '12:01', isPast],
    [
      'is refused when only preparation time remains',
      { room: prepared, booked: ['12:00-13:00'] },
      '10:00',
      '11:50',
      isPast,
    ],
    [
      'handles bookings that overlap',
      { booked: ['9:00-13:00', '10:00-11:00', '13:30-15:00', '14:00-14:30'] },
      '13:00',
      '9:00',
      isTooShort,
    ],
    [
      'ends at closing for the public, whatever members have booked later',
      { roleType: null, booked: ['17:00-18:00'] },
      '15:45',
      '12:00',
      '15:00-16:00',
    ],
    ['begins at opening if the slot begins before', { roleType: null }, '9:50', '8:00', '10:00-11:00'],
    ['takes the whole day, even if part of it is over', { room: wholeDay }, '9:00', '19:00', '8:00-20:00'],
    ['refuses the whole day after closing', { room: wholeDay }, '15:00', '20:00', isPast],
    [
      'refuses the whole day if a part is booked',
      { room: wholeDay, booked: ['9:00-10:00'] },
      '15:00',
      '8:00',
      isBooked,
    ],
  ])('%s', (_case, fields, pressed, now, outcome) => {
    const [dateSelectedMsec, nowTimestamp] = [at(pressed), at(now)];
    const press = getCalendarPress({ item: column(fields), dateSelectedMsec, nowTimestamp });
    expect(describePress(press)).toBe(outcome);
  });

  test.each([hourly, wholeDay])('is refused on a past day', (room) => {
    const day = '2024-03-04';
    const item = column({ room, day });
    const press = { item, dateSelectedMsec: at('19:00', day), nowTimestamp: at('0:00') };
    expect(describePress(getCalendarPress(press))).toBe(isPast);
  });

  test.each([
    ['2024-03-31', 23],
    ['2024-10-27', 25],
  ])('on %s the whole day has %i hours', (day, hours) => {
    const item = column({ room: wholeDay, day, hours: open('0:00', '24:00') });
    const press = getCalendarPress({ item, dateSelectedMsec: at('9:00', day), nowTimestamp: 0 });
    expect(press).toEqual({ initialTimeFromMsec: at('0:00', day), initialTimeToMsec: at('24:00', day) });
    expect(at('24:00', day) - at('0:00', day)).toBe(hours * 3_600_000);
  });
});

function describePress(press: CalendarPress): string {
  if ('alert' in press) return press.alert.defaultMessage;
  return [press.initialTimeFromMsec, press.initialTimeToMsec]
    .map((date) => getDateTimeObjectInTimezone({ date, timezoneId }))
    .map(({ hour, minute }) => `${hour}:${String(minute).padStart(2, '0')}`)
    .join('-');
}

describe('the times of a column', () => {
  const span = { from: 480, until: 1200 };
  const getFree = (item: CalendarAxisXItem) =>
    getCalendarSlots(item, span, timezoneId).flatMap(({ start, isDisabled }) => (isDisabled ? [] : [start]));

  test('are free from opening to closing, except for bookings and their preparation time', () => {
    const item = column({ room: prepared, booked: ['9:00-19:00'] });
    expect(getFree(item)).toEqual(
      ['8:00', '8:15', '8:30', '19:15', '19:30', '19:45'].map((time) => at(time)),
    );
  });

  test('follow the wall clock, even after a clock change', () => {
    const day = '2024-03-31';
    const item = { ...column({ day }), isDayDisabled: false };
    expect(getFree(item).slice(0, 2)).toEqual([at('8:00', day), at('8:15', day)]);
  });

  test.each<[string, Parameters<typeof column>[0]]>([
    ['on a day without hours', { day: '2024-03-09' }],
    ['beyond the last day that can be booked', { day: '2024-03-12' }],
    [
      'of a room that somebody else rents',
      { assignments: [{ entire: true, subscription: { startDate: '2024-01-01' } }] },
    ],
    ['without a step', { room: { ...hourly, bookingStepMinutes: 0 } }],
  ])('are never free %s', (_case, fields) => {
    expect(getFree(column(fields))).toEqual([]);
  });
});

test('a calendar reaches from the first opening to the last closing, or all day without hours', () => {
  const hours = [open('9:30', '18:00'), open('10:00', '24:00')].map((item) => item.hours);
  expect(getCalendarSpan(hours)).toEqual({ from: 570, until: 1440 });
  expect(getCalendarSpan([])).toEqual({ from: 0, until: 1440 });
});

test.each([
  ['user-1', { userOwner: { id: 'user-1' } }, 'My booking'],
  [
    'user-1',
    { userOwner: { id: 'user-2', name: 'Ada' }, attendees: [{ id: '1', user: { id: 'user-1' } }] },
    'My booking',
  ],
  ['user-1', { userOwner: { id: 'user-2', name: 'Ada' } }, 'Ada'],
  ['user-1', {}, undefined],
  // Two missing ids are not the same person.
  [undefined, { userOwner: { name: 'Ada' }, attendees: [{ id: '1' }] }, 'Ada'],
])('to %s, a booking of %j reads %s', (userRef, booking, text) => {
  expect(getRoomBookingText({ booking: booking as Booking, intl, userRef })).toBe(text);
});

test('the preparation time is written in words', () => {
  const tell = (value: string) =>
    getRoomPreparationTimeIntervalLabel(intl, value as Resource['preparationMinutes']);
  expect(tell('PROPERTY_PREPARATION_MINUTES_ZERO_MINUTES')).toBe('None');
  expect(tell('ROOM_PREPARATION_MINUTES_TEN_MINUTES')).toBe('10 minutes');
  expect(tell('PROPERTY_PREPARATION_MINUTES_TEN_MINUTES')).toBeUndefined();
});
