/** An entry for the member's own calendar. */
export type CalendarEvent = {
  title: string;
  startDate: string;
  endDate: string;
  location?: string | null;
  notes?: string | null;
  /** The web page of the booking or event. */
  url: string;
};

/** The event in the format that calendars exchange. */
export function makeCalendarFile(
  { title, startDate, endDate, location, notes, url }: CalendarEvent,
  now = new Date(),
): string {
  const lines = [
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//Member app//EN',
    'BEGIN:VEVENT',
    // Added again, the event takes the place of its earlier copy.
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

/** "20250305T080000Z" */
function formatInstant(date: string | Date): string {
  return new Date(date).toISOString().replace(/[-:]|\.\d+/g, '');
}

function escapeText(text: string): string {
  return text.replace(/[\\;,]/g, '\\$&').replace(/\r?\n|\r/g, '\\n');
}
