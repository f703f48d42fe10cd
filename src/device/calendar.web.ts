import { makeCalendarFile } from '#/rules/calendar-files';

import type * as Phone from './calendar';

/** A file that the computer's calendar opens. */
export const openCalendarEvent: typeof Phone.openCalendarEvent = async (event) => {
  const url = URL.createObjectURL(new Blob([makeCalendarFile(event)], { type: 'text/calendar' }));
  Object.assign(document.createElement('a'), { href: url, download: 'event.ics' }).click();
  // The browser reads it after the click.
  setTimeout(() => URL.revokeObjectURL(url), 60_000);
};
