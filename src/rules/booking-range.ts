import { getBookingMinDurationMsec } from './availability.ts';
import {
  getDateEndInTimezone,
  getDateFromDateObject,
  getDateObjectFromInTimezone,
  getDateQuerystring,
  getDateTimeObjectInTimezone,
  type DateObject,
  type Instant,
} from './dates.ts';
import type { Resource } from './records/resources.ts';
import {
  getResourceScheduleDateFrom,
  getResourceScheduleDateTo,
  isSchedulePublicDateDisabled,
} from './schedules.ts';

// How the two ends of a booking move when a member picks another time or day. All times are milliseconds.

export type BookingRange = { start: number; end: number };

export type RangeLimits = {
  /** Of the day on which the booking is. */
  opening: number;
  closing: number;
  /** Equal where the booking has to keep its length. */
  minDuration: number;
  maxDuration: number;
};

/** What a resource allows on a day. */
export function getRangeLimits(
  day: Parameters<typeof getResourceScheduleDateFrom>[0] & {
    resource: Pick<Resource, 'minimumTime' | 'maximumTime'>;
  },
): RangeLimits {
  const { minimumTime, maximumTime } = day.resource;
  const opening = getResourceScheduleDateFrom(day).getTime();
  const closing = getResourceScheduleDateTo(day).getTime();
  return {
    opening,
    closing,
    minDuration: getBookingMinDurationMsec({
      minimumTime,
      scheduleFromMsec: opening,
      scheduleUntilMsec: closing,
    }),
    maxDuration: maximumTime * 60_000,
  };
}

/** Another start, within opening hours; the end follows where the booking would be too short or too long. */
export function moveStart(
  { end }: BookingRange,
  picked: number,
  { opening, closing, minDuration, maxDuration }: RangeLimits,
): BookingRange {
  const start = limit(picked, opening, closing - minDuration);
  return { start, end: limit(end, start + minDuration, Math.min(start + maxDuration, closing)) };
}

/** Another end, within opening hours; the start follows, except when it can't be changed any more. */
export function moveEnd(
  { start }: BookingRange,
  picked: number,
  {
    opening,
    closing,
    minDuration,
    maxDuration,
    bookedEnd,
  }: RangeLimits & {
    /** Given once the deadline for changes has passed: the booking can then only be extended. */
    bookedEnd?: number;
  },
): BookingRange {
  if (bookedEnd !== undefined) {
    return { start, end: limit(picked, bookedEnd, Math.min(start + maxDuration, closing)) };
  }
  const end = limit(picked, opening + minDuration, closing);
  return { start: limit(start, Math.max(end - maxDuration, opening), end - minDuration), end };
}

/** Another day at the same time; what is booked by the whole day takes the hours of the new one. */
export function moveToDay(
  { start }: BookingRange,
  dateObject: DateObject,
  {
    length,
    timezoneId,
    wholeDay,
  }: {
    /** Of the booking as it was made. */
    length: number;
    timezoneId?: string;
    /** From opening to closing of the new day. */
    wholeDay?: BookingRange;
  },
): BookingRange {
  if (wholeDay) return wholeDay;
  const { year, month, day } = dateObject;
  const time = getDateTimeObjectInTimezone({ date: start, timezoneId });
  const moved = getDateFromDateObject({ date: { ...time, year, month, day }, timezoneId }).getTime();
  return { start: moved, end: moved + length };
}

/** Whether a booking can't be moved to a day, since that is closed. The day on which it is always passes. */
export function isNewDayClosed({
  bookedDate,
  ...day
}: Parameters<typeof isSchedulePublicDateDisabled>[0] & { bookedDate: Instant }): boolean {
  const { timezoneId } = day.organization;
  const bookedDay = getDateObjectFromInTimezone({ date: bookedDate, timezoneId });
  return (
    getDateQuerystring(bookedDay) !== getDateQuerystring(day.dateObject) && isSchedulePublicDateDisabled(day)
  );
}

type PickerLimits = { minimumTime: number; maximumTime: number; minuteInterval: number };

/** The instant that is meant by a time on the location's clocks: the nearest step within the limits. */
export function getPickedTime({
  time: { hours, minutes },
  minimumTime,
  maximumTime,
  minuteInterval,
  timezoneId,
}: PickerLimits & { time: { hours: number; minutes: number }; timezoneId?: string }): number {
  const day = getDateObjectFromInTimezone({ date: minimumTime, timezoneId });
  const onDay = { ...day, hour: hours, minute: minutes };
  // Midnight is the end of a day that is open until then.
  const midnight = getDateEndInTimezone({ dateObject: day, timezoneId }).getTime();
  const picked =
    hours === 0 && minutes === 0 && midnight <= maximumTime
      ? midnight
      : getDateFromDateObject({ date: onDay, timezoneId }).getTime();
  const step = minuteInterval * 60_000;
  const rounded = minimumTime + Math.round((picked - minimumTime) / step) * step;
  return limit(rounded, minimumTime, maximumTime);
}

/** The times to choose from: every step from the first on, and the chosen one, wherever it lies. */
export function getListOfTimePoints({
  minuteInterval,
  timestampMin,
  timestampMax,
  timestampSelected,
}: {
  minuteInterval: number;
  timestampMin: number;
  timestampMax: number;
  timestampSelected: number;
}): number[] {
  const times = new Set([timestampSelected]);
  for (let time = timestampMin; time <= timestampMax; time += minuteInterval * 60_000) times.add(time);
  return [...times].sort((a, b) => a - b);
}

/** Where the limits leave no room, the lower one. */
function limit(value: number, min: number, max: number): number {
  return Math.max(min, Math.min(value, max));
}
