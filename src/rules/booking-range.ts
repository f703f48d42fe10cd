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

// Moves both ends of a booking when a member picks another time or day. All times are milliseconds.

export type BookingRange = { start: number; end: number };

export type RangeLimits = {
  /** On the day of the booking. */
  opening: number;
  closing: number;
  /** Equal to `maxDuration` if the length is fixed. */
  minDuration: number;
  maxDuration: number;
};

/** A resource's limits on a day. */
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

/** Moves the start within opening hours, and the end if the booking would be too short or too long. */
export function moveStart(
  { end }: BookingRange,
  picked: number,
  { opening, closing, minDuration, maxDuration }: RangeLimits,
): BookingRange {
  const start = limit(picked, opening, closing - minDuration);
  return { start, end: limit(end, start + minDuration, Math.min(start + maxDuration, closing)) };
}

/** Moves the end within opening hours, and the start too if needed and still allowed. */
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

/** Moves to another day at the same time; whole-day bookings take the new day's hours. */
export function moveToDay(
  { start }: BookingRange,
  dateObject: DateObject,
  {
    length,
    timezoneId,
    wholeDay,
  }: {
    /** The booking's original length. */
    length: number;
    timezoneId?: string;
    /** The new day, from opening to closing. */
    wholeDay?: BookingRange;
  },
): BookingRange {
  if (wholeDay) return wholeDay;
  const { year, month, day } = dateObject;
  const time = getDateTimeObjectInTimezone({ date: start, timezoneId });
  const moved = getDateFromDateObject({ date: { ...time, year, month, day }, timezoneId }).getTime();
  return { start: moved, end: moved + length };
}

/** Whether the new day is closed. The booking's current day is always allowed. */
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

/** Converts a time on the location's clocks to an instant: the nearest step within the limits. */
export function getPickedTime({
  time: { hours, minutes },
  minimumTime,
  maximumTime,
  minuteInterval,
  timezoneId,
}: PickerLimits & { time: { hours: number; minutes: number }; timezoneId?: string }): number {
  const day = getDateObjectFromInTimezone({ date: minimumTime, timezoneId });
  const onDay = { ...day, hour: hours, minute: minutes };
  // 00:00 ends the day if it is open until midnight.
  const midnight = getDateEndInTimezone({ dateObject: day, timezoneId }).getTime();
  const picked =
    hours === 0 && minutes === 0 && midnight <= maximumTime
      ? midnight
      : getDateFromDateObject({ date: onDay, timezoneId }).getTime();
  const step = minuteInterval * 60_000;
  const rounded = minimumTime + Math.round((picked - minimumTime) / step) * step;
  return limit(rounded, minimumTime, maximumTime);
}

/** The times to choose from: every step, plus the selected time even if it is no step. */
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

/** `min` wins if it exceeds `max`. */
function limit(value: number, min: number, max: number): number {
  return Math.max(min, Math.min(value, max));
}
