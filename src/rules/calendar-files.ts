import { fillPath } from './paths.ts';

export type CalendarEvent = {
  title: string;
  startDate: string;
  endDate: string;
  location?: string | null;
  notes?: string | null;
  url: string;
};

export function makeCalendarFile(
  { title, startDate, endDate, location, notes, url }: CalendarEvent,
  now = new Date(),
): string {
  const lines = [
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//Member app//EN',
    'BEGIN:VEVENT',
    // Adding the event again replaces its earlier copy.
    `UID:${escapeText(url)}`,
    `DTSTAMP:${formatInstant(now)}`,
    `DTSTART:${formatInstant(startDate)}`,
    `DTEND:${formatInstant(endDate)}`,
    `SUMMARY:${escapeText(title)}`,
    location && `LOCATION:${escapeText(location)}`,
    notes && `DESCRIPTION:${escapeText(notes)}`,
    `URL:${url}`,
    'END:VEVENT',
    'END:VCALENDAR',
  ];
  return lines.filter(Boolean).join('\r\n') + '\r\n';
}

// Typed as `string`, or `fillPath` would look for parameters behind the colon.
const GOOGLE_CALENDAR: string = 'https://calendar.google.com/calendar/render';
const OUTLOOK_CALENDAR: string = 'https://outlook.live.com/calendar/0/deeplink/compose';

type LinkedEvent = Omit<CalendarEvent, 'url'>;

export function getGoogleCalendarLink({ title, startDate, endDate, location, notes }: LinkedEvent): string {
  const dates = `${formatInstant(startDate)}/${formatInstant(endDate)}`;
  return fillPath(GOOGLE_CALENDAR, {}, { action: 'TEMPLATE', text: title, dates, location, details: notes });
}

export function getOutlookCalendarLink({ title, startDate, endDate, location, notes }: LinkedEvent): string {
  return fillPath(
    OUTLOOK_CALENDAR,
    {},
    {
      path: '/calendar/action/compose',
      rru: 'addevent',
      subject: title,
      startdt: new Date(startDate).toISOString(),
      enddt: new Date(endDate).toISOString(),
      location,
      body: notes,
    },
  );
}

/** "20250305T080000Z" */
function formatInstant(date: string | Date): string {
  return new Date(date).toISOString().replace(/[-:]|\.\d+/g, '');
}

function escapeText(text: string): string {
  return text.replace(/[\\;,]/g, '\\$&').replace(/\r?\n|\r/g, '\\n');
}
