import { afterEach, describe, expect, test } from 'vitest';

import { setUses24HourClock } from './device-clock.ts';
import { createAppIntl } from './intl.ts';
import type { RoleType } from './records/roles.ts';
import type { ScheduleItem, Weekday } from './records/schedules.ts';
import {
  formatScheduleInterval,
  getOrganizationScheduleDateFrom,
  getOrganizationScheduleDateTo,
  getResourceScheduleDateFrom,
  getScheduleDateHours,
  getScheduleDateTo,
  getScheduleHoursByRoleType,
  getScheduleItemsByMembership,
  isLocationAlreadyClosed,
  isSchedulePublicDateDisabled,
} from './schedules.ts';

const workdays: Weekday[] = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday'];
const members = { items: [item(workdays, '9:00', '18:00')], closedDays: ['12-25'] };
const visitors = { items: [item([...workdays, 'saturday'], '10:00', '16:00')], closedDays: ['12-26'] };

const organization = {
  timezoneId: 'Europe/Berlin',
  schedule: { default: members, public: { enabled: false } },
};
const openToVisitors = {
  ...organization,
  schedule: { default: members, public: { ...visitors, enabled: true } },
};

const friday = { year: 2024, month: 2, day: 8 };
const saturday = { year: 2024, month: 2, day: 9 };

describe('the hours and closed days of a role', () => {
  const christmas = { year: 2023, month: 11, day: 25 };
  const dayAfter = { year: 2023, month: 11, day: 26 };

  test.each<
    [string, typeof openToVisitors | typeof organization, RoleType | undefined, object, string, boolean]
  >([
    ['member', openToVisitors, 'MEMBER_ROLE_TYPE', friday, '9:00', false],
    ['member, weekday without hours', openToVisitors, 'MEMBER_ROLE_TYPE', saturday, '9:00', true],
    ['member, closed day', openToVisitors, 'ADMIN_ROLE_TYPE', christmas, '9:00', true],
    ["member, the public's closed day", openToVisitors, 'ADMIN_ROLE_TYPE', dayAfter, '9:00', false],
    ['member of another location', openToVisitors, 'MEMBER_NETWORK_ROLE_TYPE', saturday, '10:00', false],
    ['public', openToVisitors, undefined, saturday, '10:00', false],
    ["public, the members' closed day", openToVisitors, undefined, christmas, '10:00', false],
    ['public, closed day', openToVisitors, undefined, dayAfter, '10:00', true],
    ['no public hours', organization, undefined, saturday, '9:00', true],
  ])('%s', (_case, location, roleType, day, from, isClosed) => {
    const dateObject = day as typeof friday;
    expect(getScheduleHoursByRoleType({ dateObject, schedule: location.schedule, roleType })?.from).toBe(
      from,
    );
    expect(isSchedulePublicDateDisabled({ dateObject, organization: location, roleType })).toBe(isClosed);
  });

  test('are those of the first item that covers the weekday', () => {
    const schedule = { default: { items: [item(['friday'], '8:00', '12:00'), ...members.items] } };
    expect(getScheduleHoursByRoleType({ dateObject: friday, schedule })?.from).toBe('8:00');
  });
});

test('a location without hours is closed every day', () => {
  const day = {
    dateObject: friday,
    organization: { timezoneId: 'Asia/Tokyo', schedule: { default: { items: [] } } },
  };
  expect(isSchedulePublicDateDisabled(day)).toBe(true);
  expect(
    getScheduleHoursByRoleType({ dateObject: friday, schedule: day.organization.schedule }),
  ).toBeUndefined();
  expect(getOrganizationScheduleDateFrom(day)).toEqual(getOrganizationScheduleDateTo(day));
  expect(getScheduleDateTo({ ...day, resources: [] }).toISOString()).toBe('2024-03-07T15:00:00.000Z');
});

describe('a resource', () => {
  const early = { schedule: { enabled: true, default: { items: [item(workdays, '7:30', '18:00')] } } };
  const follower = { schedule: { enabled: false, default: { items: [item(workdays, '0:00', '24:00')] } } };
  const location = {
    timezoneId: 'Asia/Tokyo',
    schedule: { default: { items: [item(workdays, '10:00', '20:00')] } },
  };

  test('opens by its own hours, on the clocks of its location', () => {
    const day = { dateObject: friday, organization: location };
    expect(getResourceScheduleDateFrom({ ...day, resource: early }).toISOString()).toBe(
      '2024-03-07T22:30:00.000Z',
    );
    expect(getResourceScheduleDateFrom({ ...day, resource: follower }).toISOString()).toBe(
      '2024-03-08T01:00:00.000Z',
    );
    expect(getScheduleItemsByMembership({ organization: location, resource: follower })[0]?.hours.to).toBe(
      '20:00',
    );
  });

  test('widens the shown hours of a day', () => {
    expect(
      getScheduleDateHours({ dateObject: friday, organization: location, resources: [early, follower] }),
    ).toEqual({ from: '7:30', to: '20:00' });
  });
});

test('a location has closed after its closing time, not at it', () => {
  const day = { dateObject: friday, organization };
  expect(isLocationAlreadyClosed(day, '2024-03-08T17:00:00.000Z')).toBe(false);
  expect(isLocationAlreadyClosed(day, '2024-03-08T17:00:00.001Z')).toBe(true);
});

describe('the text of the hours', () => {
  afterEach(() => setUses24HourClock(() => false));

  test.each([
    ['09:00', '18:00', false, '9:00 AM – 6:00 PM'],
    ['09:00', '18:00', true, '09:00 – 18:00'],
    ['12:00', '24:00', false, '12:00 PM – 12:00 AM'],
    ['00:00', '24:00', true, 'All day'],
    ['08:00', '08:00', false, 'All day'],
  ])('%s to %s, 24-hour clock: %s', (from, to, uses24Hours, text) => {
    setUses24HourClock(() => uses24Hours);
    const interval = formatScheduleInterval({ hours: { from, to }, intl: createAppIntl({ locale: 'en' }) });
    expect(interval.replace(/[\u2009\u202f]/g, ' ')).toBe(text);
  });
});

function item(days: Weekday[], from: string, to: string): ScheduleItem {
  return { days: Object.fromEntries(days.map((day) => [day, true])), hours: { from, to } };
}
