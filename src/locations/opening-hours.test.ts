import { afterEach, describe, expect, test, vi } from 'vitest';

import { createAppIntl } from '#/rules/intl';
import type { RoleType } from '#/rules/records/roles';
import type { Schedule } from '#/rules/records/schedules';

import { getClosedDaysText, getOpening, getWeekHours } from './opening-hours';

afterEach(() => vi.unstubAllEnvs());

const workdays = { monday: true, tuesday: true, wednesday: true, thursday: true, friday: true };
const schedule: Schedule = {
  default: { items: [{ days: workdays, hours: { from: '8:00', to: '18:00' } }], closedDays: ['05-14'] },
  public: {
    enabled: true,
    items: [{ days: { ...workdays, sunday: true }, hours: { from: '10:00', to: '24:00' } }],
  },
};

// Monday, 13 May 2024 in Seoul begins on Sunday at 15:00 in UTC.
test.each<[string, string, RoleType | undefined, boolean, string | undefined]>([
  ['at the moment of opening', '2024-05-12T23:00:00Z', 'MEMBER_ROLE_TYPE', false, '8:00'],
  ['a minute later', '2024-05-12T23:01:00Z', 'MEMBER_ROLE_TYPE', true, '8:00'],
  ['before the public comes in', '2024-05-12T23:01:00Z', 'MEMBER_NETWORK_ROLE_TYPE', false, '10:00'],
  ['with the public until midnight', '2024-05-13T14:59:00Z', undefined, true, '10:00'],
  ['on a day that is closed every year', '2024-05-14T03:00:00Z', 'ADMIN_ROLE_TYPE', false, undefined],
  ['on a weekday without hours', '2024-05-12T03:00:00Z', 'MEMBER_ROLE_TYPE', false, undefined],
])('a location %s', (_, now, roleType, isOpened, from) => {
  const opening = getOpening(
    { organization: { schedule, timezoneId: 'Asia/Seoul' }, roleType },
    Date.parse(now),
  );
  expect(opening).toMatchObject({ isOpened });
  expect(opening.hours?.from).toBe(from);
});

test('a location without a schedule is closed', () => {
  expect(getOpening({ organization: {} }, Date.now())).toEqual({ isOpened: false });
});

describe('the week', () => {
  const items = [
    { days: { sunday: true }, hours: { from: '0:00', to: '24:00' } },
    { days: { sunday: true, monday: true }, hours: { from: '9:00', to: '17:00' } },
  ];

  test.each([
    ['en', 'Sunday: All day', 'Monday: 9:00 AM\u2009–\u20095:00 PM'],
    ['en-GB', 'Monday: 9:00 am\u2009–\u20095:00 pm', 'Tuesday: Closed'],
  ])('begins in %s with %s', (locale, ...days) => {
    const week = getWeekHours({ intl: createAppIntl({ locale }), part: { items } });
    expect(week.slice(0, 2).map(({ label, value }) => `${label}: ${value}`)).toEqual(days);
    expect(week).toHaveLength(7);
  });
});

test('closed days are told in the order of the year, wherever the phone is', () => {
  vi.stubEnv('TZ', 'America/Los_Angeles');
  const intl = createAppIntl({ locale: 'en' });
  expect(getClosedDaysText({ closedDays: ['12-25', '01-01', '02-29'], intl })).toBe(
    'January 1, February 29, and December 25',
  );
  expect(getClosedDaysText({ intl })).toBe('');
});
