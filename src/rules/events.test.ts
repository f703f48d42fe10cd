import { expect, test } from 'vitest';

import { getDateEndInTimezone, getDateStartInTimezone } from './dates.ts';
import { getEventInterval, getEventStatus, isEventOnDay } from './events.ts';
import { createAppIntl } from './intl.ts';

const intl = createAppIntl({ locale: 'en' });
// 10 hours behind UTC. Texts name the zone, since nobody runs the tests there.
const timezoneId = 'Pacific/Honolulu';

const event = { startDate: '2024-05-05T18:00:00Z', endDate: '2024-05-05T20:00:00Z' };
const before = '2024-05-05T12:00:00Z';
const places = (attendees: number, enabled = true) => ({
  attendees,
  limitedAttendees: { enabled, limit: 10 },
});

test.each<[now: string, fields: object, flags: string[]]>([
  [before, {}, []],
  ['2024-05-05T19:00:00Z', {}, ['isNow']],
  ['2024-05-05T20:00:00Z', {}, []],
  ['2024-05-05T20:00:01Z', {}, ['isPast']],
  ['2024-05-05T18:00:01Z', { endDate: null }, ['isPast']],
  [before, places(7), []],
  [before, places(8), ['areFewTickets']],
  [before, places(11), ['isSoldOut', 'areFewTickets']],
  [before, places(11, false), []],
  [before, { cancelDate: before }, ['isCanceled']],
])('at %s an event with %j is %j', (now, fields, flags) => {
  const raised = Object.entries(getEventStatus({ ...event, ...fields }, now)).filter(
    ([, isRaised]) => isRaised,
  );
  expect(raised.map(([name]) => name)).toEqual(flags);
});

test.each([
  ['2024-05-05', '2024-05-05T18:00:00Z', 'May 5, 8:00 AM – May 5, 10:00 AM HST'],
  ['2023-12-31', '2024-05-05T18:00:00Z', 'May 5, 2024, 8:00 AM – May 5, 2024, 10:00 AM HST'],
  ['2023-12-31', '2023-12-31T18:00:00Z', 'Dec 31, 8:00 AM – May 5, 2024, 10:00 AM HST'],
])('seen on %s, an event that begins at %s reads %s', (today, dateStart, text) => {
  const dateNow = `${today}T12:00:00Z`;
  const tell = (dateEnd: string | null) =>
    getEventInterval({ dateEnd, dateNow, dateStart, intl, timezoneId });
  expect(tell(event.endDate).replace(/\s/g, ' ')).toBe(text);
  expect(tell(null)).toMatch(/8:00\sAM HST$/);
});

test.each([
  ['2024-05-05T10:00:00Z', '2024-05-06T10:00:00Z', [4, 5, 6]],
  ['2024-05-06T08:00:00Z', '2024-05-06T12:00:00Z', [5, 6]],
  ['2024-05-04T18:00:00Z', '2024-05-07T18:00:00Z', [4, 5, 6, 7]],
  ['2024-05-05T10:00:00Z', '2024-05-05T10:00:00Z', [4, 5]],
  ['2024-05-05T18:00:00Z', null, [5]],
])('an event from %s to %s is on the days %j', (startDate, endDate, days) => {
  const isOn = (day: number) => {
    const dateObject = { year: 2024, month: 4, day };
    return isEventOnDay(
      { startDate, endDate },
      {
        dayStart: getDateStartInTimezone({ dateObject, timezoneId }),
        dayEnd: getDateEndInTimezone({ dateObject, timezoneId }),
      },
    );
  };
  expect([3, 4, 5, 6, 7, 8].filter(isOn)).toEqual(days);
});
