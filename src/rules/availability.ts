import {
  addDays,
  addMonths,
  addYears,
  getDateObjectFromInTimezone,
  getDateObjectFromQuerystring,
  getDateStartInTimezone,
  MINUTE,
  subtractDays,
  type DateObject,
  type DateQuerystring,
} from './dates.ts';
import type { Booking } from './records/bookings.ts';
import type { BookingPeriod, Organization } from './records/locations.ts';
import type { Resource, ResourceType } from './records/resources.ts';
import type { RoleType } from './records/roles.ts';
import { getResourceAssignedCapacityInDate } from './resources.ts';
import {
  getResourceScheduleDateFrom,
  getResourceScheduleDateTo,
  isSchedulePublicDateDisabled,
} from './schedules.ts';

const WHOLE_DAY_MINUTES = 1440;

/** Whether this `minimumTime` means whole-day bookings, from opening to closing. */
export function is24HoursInMinutes(minutes: number): boolean {
  return minutes === WHOLE_DAY_MINUTES;
}

export function getBookingMinDurationMsec({
  minimumTime,
  scheduleFromMsec,
  scheduleUntilMsec,
}: {
  minimumTime: number;
  scheduleFromMsec: number;
  scheduleUntilMsec: number;
}): number {
  return is24HoursInMinutes(minimumTime) ? scheduleUntilMsec - scheduleFromMsec : minimumTime * MINUTE;
}

/** How far ahead a resource may be booked. */
export function getBookingPeriod({
  organization,
  type,
}: {
  organization: Pick<Organization, (typeof periodFields)[ResourceType]>;
  type: ResourceType;
}): BookingPeriod | undefined {
  return organization[periodFields[type]];
}

const periodFields = {
  dedicatedDesk: 'deskBookingPeriod',
  equipment: 'equipmentBookingPeriod',
  hotDesk: 'deskBookingPeriod',
  office: 'officeBookingPeriod',
  parkingLot: 'parkingBookingPeriod',
  room: 'roomBookingPeriod',
} as const satisfies Record<ResourceType, keyof Organization>;

/** The last bookable day, counted from `dateObject`. Without a period, `dateObject` itself. */
export function getBookingPeriodAvailabilityLimit({
  dateObject: { year, month, day },
  period,
}: {
  dateObject: DateObject;
  period: BookingPeriod | null | undefined;
}): DateObject {
  // Noon, so that a clock change can't shift the day.
  const start = new Date(year, month, day, 12);
  const add = period != null && Object.hasOwn(periods, period) ? periods[period] : undefined;
  return getDateObjectFromInTimezone({ date: add ? subtractDays(add(start), 1) : start });
}

const periods: Record<BookingPeriod, (date: Date) => Date> = {
  BOOKING_PERIOD_ONE_WEEK: (date) => addDays(date, 7),
  BOOKING_PERIOD_TWO_WEEKS: (date) => addDays(date, 14),
  BOOKING_PERIOD_ONE_MONTH: (date) => addMonths(date, 1),
  BOOKING_PERIOD_THREE_MONTHS: (date) => addMonths(date, 3),
  BOOKING_PERIOD_SIX_MONTHS: (date) => addMonths(date, 6),
  BOOKING_PERIOD_ONE_YEAR: (date) => addYears(date, 1),
};

export function isResourceBookingDateLimitExceed({
  dateQuerystring,
  nowTimestamp,
  period,
  timezoneId,
}: {
  dateQuerystring: DateQuerystring;
  nowTimestamp: number;
  period: BookingPeriod | null | undefined;
  timezoneId?: string;
}): boolean {
  const today = getDateObjectFromInTimezone({ date: nowTimestamp, timezoneId });
  const limit = getBookingPeriodAvailabilityLimit({ dateObject: today, period });
  return toDayNumber(getDateObjectFromQuerystring(dateQuerystring)) > toDayNumber(limit);
}

export function getSeatsWanted(value: unknown): number {
  const seats = typeof value === 'string' && /^\d+$/.test(value) ? Number(value) : value;
  return typeof seats === 'number' && Number.isSafeInteger(seats) && seats > 0 ? seats : 1;
}

export type SlotAvailable = { startDate: Date; endDate: Date; seatsAvailable: number };

type BookedSeats = Pick<Booking, 'startDate' | 'endDate' | 'quantity' | 'deleteDate'>;

/** Includes full slots. A whole-day resource keeps its one slot even after closing. */
export function getSlotsAvailable({
  bookings,
  dateObject,
  membershipRoleType: roleType,
  nowTimestamp,
  organization,
  resource,
}: {
  /** Only this resource's. */
  bookings: BookedSeats[];
  dateObject: DateObject;
  membershipRoleType?: RoleType | null;
  nowTimestamp: number;
  organization: Pick<Organization, 'schedule' | 'timezoneId'>;
  resource: Pick<Resource, 'assignments' | 'capacity' | 'schedule'> & SlotLengths;
}): SlotAvailable[] {
  const day = { dateObject, organization, resource, roleType };
  if (isSchedulePublicDateDisabled(day)) return [];
  const opening = getResourceScheduleDateFrom(day).getTime();
  const closing = getResourceScheduleDateTo(day).getTime();
  if (!(opening < closing)) return [];

  const seats =
    (resource.capacity ?? 1) -
    getResourceAssignedCapacityInDate(resource, dateObject, organization.timezoneId);
  const spans = bookings.flatMap(toSpan);
  return getSlots({ opening, closing, resource, nowTimestamp }).map(({ start, end }) => ({
    startDate: new Date(start),
    endDate: new Date(end),
    seatsAvailable: Math.max(0, seats - sumSeats(spans, start, end)),
  }));
}

/** Free places of a resource on a day: those of its emptiest slot. */
export function getSeatsAvailable(slots: SlotAvailable[]): number {
  return Math.max(0, ...slots.map(({ seatsAvailable }) => seatsAvailable));
}

export function getSeatsBooked({
  bookings,
  startDate,
  endDate,
}: {
  bookings: BookedSeats[];
  startDate: Date;
  endDate: Date;
}): number {
  return sumSeats(bookings.flatMap(toSpan), startDate.getTime(), endDate.getTime());
}

type Span = { start: number; end: number };

type SlotLengths = Pick<Resource, 'bookingStepMinutes' | 'maximumTime' | 'minimumTime'>;

function getSlots({
  opening,
  closing,
  resource: { bookingStepMinutes, maximumTime, minimumTime },
  nowTimestamp,
}: {
  opening: number;
  closing: number;
  resource: SlotLengths;
  nowTimestamp: number;
}): Span[] {
  if (is24HoursInMinutes(minimumTime)) return [{ start: opening, end: closing }];
  if (!(bookingStepMinutes >= 1)) return [];
  const step = bookingStepMinutes * MINUTE;
  const wholeSteps = Math.max(1, Math.ceil(minimumTime / bookingStepMinutes)) * step;
  // A maximum of 45 minutes in steps of 30 must not become an hour.
  const length = Math.min(wholeSteps, maximumTime * MINUTE || Infinity);
  const slots: Span[] = [];
  for (let start = opening; start + length <= closing; start += step) {
    if (start + length > nowTimestamp) slots.push({ start, end: start + length });
  }
  return slots;
}

function toSpan({ startDate, endDate, quantity, deleteDate }: BookedSeats): (Span & { seats: number })[] {
  return deleteDate ? [] : [{ start: Date.parse(startDate), end: Date.parse(endDate), seats: quantity ?? 1 }];
}

function sumSeats(spans: (Span & { seats: number })[], start: number, end: number): number {
  return spans.reduce((sum, span) => (span.start < end && span.end > start ? sum + span.seats : sum), 0);
}

function toDayNumber(dateObject: DateObject): number {
  return getDateStartInTimezone({ dateObject, timezoneId: 'UTC' }).getTime();
}
