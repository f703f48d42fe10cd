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

/** Milliseconds since 1970. */
export type BookingRange = { start: number; end: number };

export type RangeLimits = {
  opening: number;
  closing: number;
  minDuration: number;
  maxDuration: number;
};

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

export function moveStart(
  { end }: BookingRange,
  picked: number,
  { opening, closing, minDuration, maxDuration }: RangeLimits,
): BookingRange {
  const start = limit(picked, opening, closing - minDuration);
  return { start, end: limit(end, start + minDuration, Math.min(start + maxDuration, closing)) };
}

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

export function moveToDay(
  { start }: BookingRange,
  dateObject: DateObject,
  {
    length,
    timezoneId,
    wholeDay,
  }: {
    length: number;
    timezoneId?: string;
    wholeDay?: BookingRange;
  },
): BookingRange {
  if (wholeDay) return wholeDay;
  const { year, month, day } = dateObject;
  const time = getDateTimeObjectInTimezone({ date: start, timezoneId });
  const moved = getDateFromDateObject({ date: { ...time, year, month, day }, timezoneId }).getTime();
  return { start: moved, end: moved + length };
}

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

export function getPickedTime({
  time: { hours, minutes },
  date,
  opening,
  latest,
  minuteInterval,
  timezoneId,
}: {
  time: { hours: number; minutes: number };
  /** Chosen before. Whole steps from it stay as picked, even between those from the opening. */
  date: number;
  opening: number;
  latest: number;
  minuteInterval: number;
  timezoneId?: string;
}): number {
  const day = getDateObjectFromInTimezone({ date: opening, timezoneId });
  const onDay = { ...day, hour: hours, minute: minutes };
  // 00:00 ends the day if it is open until midnight.
  const midnight = getDateEndInTimezone({ dateObject: day, timezoneId }).getTime();
  const picked =
    hours === 0 && minutes === 0 && midnight <= latest
      ? midnight
      : getDateFromDateObject({ date: onDay, timezoneId }).getTime();
  const step = minuteInterval * 60_000;
  const rounded =
    (picked - date) % step === 0 ? picked : opening + Math.round((picked - opening) / step) * step;
  return limit(rounded, opening, latest);
}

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
