import { makeCalendarFile } from '#/rules/calendar-files';

import type * as Phone from './calendar';

export const openCalendarEvent: typeof Phone.openCalendarEvent = async (event) => {
  const url = URL.createObjectURL(new Blob([makeCalendarFile(event)], { type: 'text/calendar' }));
  Object.assign(document.createElement('a'), { href: url, download: 'event.ics' }).click();
  // The browser reads it after the click.
  setTimeout(() => URL.revokeObjectURL(url), 60_000);
};
