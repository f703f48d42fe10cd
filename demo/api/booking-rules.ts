import {
  getBookingPeriod,
  getSeatsBooked,
  isResourceBookingDateLimitExceed,
} from '../../src/rules/availability.ts';
import {
  getDateObjectFromInTimezone,
  getDateQuerystring,
  isIntervalInInterval,
  MINUTE,
} from '../../src/rules/dates.ts';
import { isRefundDeadlinePassed } from '../../src/rules/refunds.ts';
import {
  getResourceAssignedCapacityInDate,
  getResourceIsAssignedNotToMe,
} from '../../src/rules/resources.ts';
import { convertFromPreparationToMin } from '../../src/rules/room-calendar.ts';
import {
  getResourceScheduleDateFrom,
  getResourceScheduleDateTo,
  isSchedulePublicDateDisabled,
} from '../../src/rules/schedules.ts';
import type { Reservation } from '../checkout/bookings.ts';
import { listAssignments } from '../checkout/rentals.ts';
import type { Call, Fields } from '../family.ts';
import { isVisible, permissionError, roleAt, requireCaller } from '../permissions.ts';
import { Refusal } from '../refusals.ts';
import type { StoredBooking } from '../world/bookings.ts';
import { type StoredResource, WHOLE_DAY } from '../world/resources.ts';
import { findCompany, manages } from './companies.ts';
import { findLocation } from './organizations.ts';

export function readReservation(c: Call, fields: Fields, ownerId: unknown): Reservation {
  const [startDate, endDate] = [fields.startDate, fields.endDate].map((value) => {
    const date = new Date(typeof value === 'string' ? value : NaN);
    if (Number.isNaN(date.getTime())) throw new Refusal(400, 'EXCEPTION_BOOKING_INVALID');
    return date.toISOString();
  });
  const quantity = Number(fields.quantity ?? 1);
  if (!Number.isInteger(quantity) || quantity < 1) throw new Refusal(400, 'EXCEPTION_BOOKING_INVALID');
  const { user } = requireCaller(c);
  const userRefOwner = typeof ownerId === 'string' ? ownerId : user.id;
  if (userRefOwner !== user.id && !mayBookFor(c, userRefOwner)) throw permissionError();
  return { startDate: startDate!, endDate: endDate!, quantity, userRefOwner };
}

function mayBookFor(c: Call, userId: string): boolean {
  const person = requireCaller(c);
  return c.env.world.memberships.some(
    ({ userRef, companyRef, organizationRef }) =>
      userRef === userId &&
      (roleAt(c.env.world, person, organizationRef) === 'ADMIN_ROLE_TYPE' ||
        (companyRef != null && manages(c, person, findCompany(c, companyRef)))),
  );
}

/** Returns whether times or quantity change. */
export function checkChange(booking: StoredBooking, { startDate, endDate, quantity }: Reservation): boolean {
  const isStartSame = startDate === booking.startDate;
  const isQuantitySame = quantity === booking.quantity;
  if (isStartSame && isQuantitySame && endDate === booking.endDate) return false;
  if (booking.userRefCreator !== booking.userRefOwner) throw permissionError();
  if (!isStartSame && Date.parse(booking.startDate) <= Date.now()) {
    throw new Refusal(400, 'EXCEPTION_BOOKING_ALREADY_STARTED');
  }
  const isExtended = isStartSame && isQuantitySame && endDate > booking.endDate;
  if (!isExtended && isRefundDeadlinePassed(booking, Date.now())) {
    throw new Refusal(400, 'EXCEPTION_BOOKING_INVOICE_PRICE_CHANGE_NOT_ALLOWED');
  }
  return true;
}

/** Allows one free room at a time and, if limited, one day pass a day. */
export function checkUse(
  c: Call,
  resource: StoredResource,
  { startDate, userRefOwner }: Reservation,
  paymentType: unknown,
): void {
  const { timezoneId, dayPassesUsageLimit } = findLocation(c, resource.organizationRef);
  const own = c.env.world.bookings.filter(
    (booking) => booking.userRefOwner === userRefOwner && booking.deleteDate == null,
  );
  const isFreeRoom = ({ type, money, credits }: StoredResource) =>
    type === 'room' && !money.enabled && !credits.enabled;
  const freeRooms = c.env.world.resources.filter(isFreeRoom).map(({ id }) => id);
  const isUpcoming = ({ resourceRef, endDate }: StoredBooking) =>
    freeRooms.includes(resourceRef) && Date.parse(endDate) > Date.now();
  if (isFreeRoom(resource) && own.some(isUpcoming)) {
    throw new Refusal(400, 'EXCEPTION_ROOM_BOOK_FOR_FREE_LIMIT_EXCEEDED');
  }
  const dayOf = (date: string) => getDateQuerystring(getDateObjectFromInTimezone({ date, timezoneId }));
  const isSameDay = ({ charge, startDate: other, organizationRef }: StoredBooking) =>
    charge.paymentCategory === 'dayPasses' &&
    organizationRef === resource.organizationRef &&
    dayOf(other) === dayOf(startDate);
  const isByDayPass = String(paymentType).startsWith('PAYMENT_TYPE_DAY_PASSES');
  if (isByDayPass && dayPassesUsageLimit !== 'unlimited' && own.some(isSameDay)) {
    throw new Refusal(400, 'EXCEPTION_BOOKING_DAY_PASSES_LIMIT_EXCEEDED');
  }
}

export function checkReservation(
  c: Call,
  resource: StoredResource,
  reservation: Reservation,
  bookingToChange?: StoredBooking,
): void {
  const { world } = c.env;
  const location = findLocation(c, resource.organizationRef);
  const person = requireCaller(c);
  if (!isVisible(world, person, location.id, resource.bookingPermission)) throw permissionError();

  const { timezoneId } = location;
  const roleType = roleAt(world, person, location.id);
  const dateObject = getDateObjectFromInTimezone({ date: reservation.startDate, timezoneId });
  const day = { dateObject, organization: location, resource, roleType };
  checkTime(reservation, resource, {
    opening: getResourceScheduleDateFrom(day).getTime(),
    closing: getResourceScheduleDateTo(day).getTime(),
    isClosed: isSchedulePublicDateDisabled(day),
    isTooFar: isResourceBookingDateLimitExceed({
      dateQuerystring: getDateQuerystring(dateObject),
      nowTimestamp: Date.now(),
      period: getBookingPeriod({ organization: location, type: resource.type }),
      timezoneId,
    }),
    bookingPeriod: getBookingPeriod({ organization: location, type: resource.type }),
  });

  const rented = { assignments: listAssignments(world, resource.id) };
  const membership = world.memberships.find(
    ({ organizationRef, userRef }) => organizationRef === location.id && userRef === reservation.userRefOwner,
  );
  if (getResourceIsAssignedNotToMe({ resource: rented, dateObject, timezoneId, membership })) {
    throw new Refusal(400, 'EXCEPTION_BOOKING_BOOKER_INVALID');
  }
  const others = world.bookings.filter(
    (booking) => booking.resourceRef === resource.id && booking !== bookingToChange && !booking.deleteDate,
  );
  const places = resource.capacity - getResourceAssignedCapacityInDate(rented, dateObject, timezoneId);
  if (!hasPlace(resource, reservation, others, places)) throw new Refusal(409, 'EXCEPTION_BOOKING_CONFLICT');
}

function checkTime(
  { startDate, endDate }: Reservation,
  { minimumTime, maximumTime }: StoredResource,
  day: { opening: number; closing: number; isClosed: boolean; isTooFar: boolean; bookingPeriod?: string },
): void {
  const [start, end] = [Date.parse(startDate), Date.parse(endDate)];
  const minutes = (end - start) / MINUTE;
  const isWholeDay = minimumTime === WHOLE_DAY;
  if (start >= end) throw new Refusal(400, 'EXCEPTION_BOOKING_START_DATE_GREATER_THAN_END_DATE');
  if (end <= Date.now()) throw new Refusal(400, 'EXCEPTION_BOOKING_PAST_DATE');
  if (day.isTooFar) {
    const { bookingPeriod } = day;
    throw new Refusal(400, 'EXCEPTION_BOOKING_EXCEEDS_BOOK_AHEAD_LIMIT', '', { bookingPeriod });
  }
  if (day.isClosed) throw new Refusal(400, 'EXCEPTION_BOOKING_DAY_UNAVAILABLE');
  if (start < day.opening || end > day.closing) {
    throw new Refusal(400, 'EXCEPTION_BOOKING_UNAVAILABLE_TIME_SLOT');
  }
  if (isWholeDay) {
    if (start === day.opening && end === day.closing) return;
    throw new Refusal(400, 'EXCEPTION_BOOKING_PARTIAL_DAY_NOT_ALLOWED');
  }
  if (minutes < minimumTime) {
    throw new Refusal(400, 'EXCEPTION_BOOKING_LESS_THAN_MIN_DURATION', '', { minimumTime });
  }
  if (minutes > maximumTime) {
    throw new Refusal(400, 'EXCEPTION_BOOKING_EXCEEDS_MAX_DURATION', '', { maximumTime });
  }
}

function hasPlace(
  { type, preparationMinutes }: StoredResource,
  { startDate, endDate, quantity }: Reservation,
  others: StoredBooking[],
  places: number,
): boolean {
  const [start, end] = [new Date(startDate), new Date(endDate)];
  if (type !== 'room') {
    return getSeatsBooked({ bookings: others, startDate: start, endDate: end }) + quantity <= places;
  }
  const pause = convertFromPreparationToMin(preparationMinutes) * MINUTE;
  return !others.some((other) =>
    isIntervalInInterval(start.getTime() - pause, end.getTime() + pause, other.startDate, other.endDate),
  );
}
