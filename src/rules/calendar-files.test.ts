import { expect, test } from 'vitest';

import { makeCalendarFile } from './calendar-files.ts';

test('an event becomes one entry in universal time, whatever its texts hold', () => {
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
