import {
  formatDateTimeFromOptimizedInTimezone,
  formatDateTimeToOptimizedInTimezone,
  formatInterval,
} from './date-texts.ts';
import { isIntervalNow, type Instant } from './dates.ts';
import type { AppIntl } from './intl.ts';
import type { Event } from './records/events.ts';

export type EventStatus = {
  isCanceled: boolean;
  isPast: boolean;
  isNow: boolean;
  isSoldOut: boolean;
  /** True if sold out, too. */
  areFewTickets: boolean;
};

export function getEventStatus(
  event: Pick<Event, 'attendees' | 'cancelDate' | 'endDate' | 'limitedAttendees' | 'startDate'>,
  now: Instant,
): EventStatus {
  const { attendees, cancelDate, limitedAttendees, startDate } = event;
  const endDate = event.endDate ?? startDate;
  const placesLeft = limitedAttendees?.enabled ? (limitedAttendees.limit ?? 0) - (attendees ?? 0) : Infinity;
  return {
    isCanceled: Boolean(cancelDate),
    isPast: new Date(endDate) < new Date(now),
    isNow: isIntervalNow(startDate, endDate, now),
    isSoldOut: placesLeft <= 0,
    areFewTickets: placesLeft <= 2,
  };
}

/** "May 5, 6:30 PM – May 5, 8:30 PM": the end repeats the date, unlike a booking's. */
export function getEventInterval({
  dateEnd,
  dateNow,
  dateStart,
  intl,
  timezoneId,
}: {
  dateEnd: Instant | null | undefined;
  dateNow: Instant;
  dateStart: Instant;
  intl: AppIntl;
  timezoneId?: string;
}): string {
  const end = formatDateTimeToOptimizedInTimezone({ date: dateEnd ?? dateStart, dateNow, intl, timezoneId });
  if (dateEnd == null) return end;
  return formatInterval(
    formatDateTimeFromOptimizedInTimezone({ date: dateStart, dateNow, intl, timezoneId }),
    end,
  );
}

/** An event that starts or ends at midnight counts for both days. */
export function isEventOnDay(
  { endDate, startDate }: Pick<Event, 'endDate' | 'startDate'>,
  { dayStart, dayEnd }: { dayStart: Date; dayEnd: Date },
): boolean {
  return new Date(startDate) <= dayEnd && new Date(endDate ?? startDate) >= dayStart;
}
