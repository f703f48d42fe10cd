import { startActivityAsync } from 'expo-intent-launcher';

import type { CalendarEvent } from '#/rules/calendar-files';

/** Throws on a phone without a calendar app. */
export async function openCalendarEvent({ title, startDate, endDate, location, notes, url }: CalendarEvent) {
  await startActivityAsync('android.intent.action.INSERT', {
    data: 'content://com.android.calendar/events',
    extra: {
      beginTime: Date.parse(startDate),
      endTime: Date.parse(endDate),
      title,
      ...(location && { eventLocation: location }),
      description: [notes, url].filter(Boolean).join('\n\n'),
    },
  });
}
