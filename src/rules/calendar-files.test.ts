import { expect, test } from 'vitest';

import { getGoogleCalendarLink, getOutlookCalendarLink, makeCalendarFile } from './calendar-files.ts';

test('an event becomes one entry in UTC, with its texts escaped', () => {
  const event = {
    title: 'Stand-up; yoga, too',
    startDate: '2025-03-30T01:30:00.000+01:00',
    endDate: '2025-03-30T04:00:00.000+02:00',
    location: 'Lantern, Kottbusser Damm 1\nEND:VEVENT',
    notes: '',
    url: 'https://lantern.example/suite/organizations/1/events/2',
  };
  expect(makeCalendarFile(event, new Date(0)).split('\r\n')).toEqual([
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//Member app//EN',
    'BEGIN:VEVENT',
    'UID:https://lantern.example/suite/organizations/1/events/2',
    'DTSTAMP:19700101T000000Z',
    'DTSTART:20250330T003000Z',
    'DTEND:20250330T020000Z',
    'SUMMARY:Stand-up\\; yoga\\, too',
    'LOCATION:Lantern\\, Kottbusser Damm 1\\nEND:VEVENT',
    'URL:https://lantern.example/suite/organizations/1/events/2',
    'END:VEVENT',
    'END:VCALENDAR',
    '',
  ]);
});

const lunch = {
  title: 'Soup & bread + salad',
  startDate: '2025-03-05T09:00:00+01:00',
  endDate: '2025-03-05T08:45:00.500Z',
  location: 'Kottbusser Damm 1, Berlin',
  notes: null,
};

test.each([
  [
    getGoogleCalendarLink(lunch),
    'calendar.google.com/calendar/render',
    {
      action: 'TEMPLATE',
      text: lunch.title,
      dates: '20250305T080000Z/20250305T084500Z',
      location: lunch.location,
    },
  ],
  [
    getOutlookCalendarLink({ ...lunch, location: undefined, notes: 'Bring a bowl?' }),
    'outlook.live.com/calendar/0/deeplink/compose',
    {
      path: '/calendar/action/compose',
      rru: 'addevent',
      subject: lunch.title,
      startdt: '2025-03-05T08:00:00.000Z',
      enddt: '2025-03-05T08:45:00.500Z',
      body: 'Bring a bowl?',
    },
  ],
])('%s opens a new entry with all known fields', (link, page, entry) => {
  const { host, pathname, searchParams } = new URL(link);
  expect(host + pathname).toBe(page);
  expect(Object.fromEntries(searchParams)).toEqual(entry);
  // Outlook would show the plus sign.
  expect(link).not.toContain('+');
});
