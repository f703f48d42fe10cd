import { isRefundDeadlinePassed } from '../../src/rules/refunds.ts';
import { getBookingSale, type Reservation } from '../checkout/bookings.ts';
import { changeAmount, charge, getAmount, refund } from '../checkout/charges.ts';
import { matchesMethod } from '../checkout/methods.ts';
import { getQuote, type Quote } from '../checkout/quote.ts';
import { getRequest } from '../checkout/records.ts';
import { type Call, createFamily, type Fields, fieldsOf, readBody, textOf } from '../family.ts';
import type { DemoNetwork } from '../network.ts';
import { page } from '../paging.ts';
import { isVisible, permissionError, requireCaller, getCaller } from '../permissions.ts';
import { sendPush } from '../push.ts';
import { requireFound, Refusal } from '../refusals.ts';
import { makeBooking, type StoredBooking } from '../world/bookings.ts';
import { showBooking } from './booking-records.ts';
import { checkChange, checkReservation, checkUse, readReservation } from './booking-rules.ts';
import { findResource } from './resources.ts';
import { findAnybody, findUser, fullName } from './users.ts';

/** Bookings of every type of resource: the platform began with rooms. */
export const roomBookings = createFamily();

roomBookings.get('/v1.3', (c) => {
  const { limit, order, userRef } = c.req.query();
  return c.json(
    page(c, 'bookings', userRef === undefined ? listOfPlaces(c) : listOwn(c, userRef), {
      by: ({ startDate, id }) => `${startDate} ${id}`,
      newestFirst: order === 'startDate:desc',
      size: limit === undefined ? Infinity : Number(limit),
      show: (booking) => showBooking(c, booking),
    }),
  );
});

roomBookings.post('/v1.3', async (c) => {
  const { user } = requireCaller(c);
  const body = await readBody(c);
  const sent = fieldsOf(body.booking, 'booking');
  const resource = findResource(c, textOf(sent, 'resourceRef'));
  const reservation = readReservation(c, sent, sent.userRefOwner);
  checkReservation(c, resource, reservation);
  checkUse(c, resource, reservation, sent.paymentType);
  const id = c.env.network.createId('booking');
  const sale = getBookingSale(c.env.world, resource, reservation);
  const booking = makeBooking({
    id,
    ...reservation,
    organizationRef: resource.organizationRef,
    resourceRef: resource.id,
    userRefCreator: user.id,
    refundThreshold: resource.refundThreshold,
    isCheckInRequired: resource.autoRelease.enabled,
    charge: charge(c.env.world, getQuote(c.env.world, sale, { promocode: body.promocodeRef }), {
      id: `charge-${id}`,
      userRef: user.id,
      title: resource.title,
      isChosen: matchesMethod({ ...sent, paymentMethodId: body.paymentMethodId }),
    }),
  });
  writeDetails(c, booking, sent);
  c.env.world.bookings.push(booking);
  return c.json({ booking: showBooking(c, booking), paymentUrl: getRequest(booking.charge)?.url });
});

roomBookings.get('/v1.2/:id', (c) => c.json({ booking: showBooking(c, findBooking(c)) }));

roomBookings.get('/v1.0/:id/price', (c) => {
  const booking = findOwnBooking(c);
  const { tax, total } = quoteChange(c, booking, readReservation(c, c.req.query(), booking.userRefOwner));
  return c.json({ price: { ...total, ...(total.money && { money: { ...tax, ...total.money } }) } });
});

roomBookings.put('/v1.3/:id', async (c) => {
  const booking = findOwnBooking(c);
  const sent = await readBody(c, 'booking');
  const reservation = readReservation(c, sent, booking.userRefOwner);
  if (checkChange(booking, reservation)) {
    checkReservation(c, findResource(c, booking.resourceRef), reservation, booking);
    const { total } = quoteChange(c, booking, reservation);
    changeAmount(c.env.world, booking.charge, getAmount(total, booking.charge.paymentCategory));
    Object.assign(booking, reservation);
  }
  writeDetails(c, booking, sent);
  return c.json({ booking: showBooking(c, booking) });
});

roomBookings.delete('/v1.1/:id', (c) => {
  const booking = findOwnBooking(c);
  if (booking.isGCalImported || booking.charge.paymentCategory === 'external') throw permissionError();
  const isTooLate = isRefundDeadlinePassed(booking, Date.now());
  Object.assign(booking, { deleteDate: new Date().toISOString(), userRefDeletedBy: booking.userRefOwner });
  return c.json({ refund: refund(c.env.world, booking.charge, isTooLate) });
});

roomBookings.delete('/v1.0/attendees/:id', (c) => {
  const { user } = requireCaller(c);
  const id = c.req.param('id');
  const booking = requireFound(
    c.env.world.bookings.find(({ attendees }) => attendees.some((attendee) => attendee.id === id)),
    'The attendee',
  );
  const { userRef } = booking.attendees.find((attendee) => attendee.id === id)!;
  if (user.id !== booking.userRefOwner && user.id !== userRef) throw permissionError();
  booking.attendees = booking.attendees.filter((attendee) => attendee.id !== id);
  return c.body(null, 204);
});

export function createBookingControls(network: DemoNetwork) {
  return {
    book({ by, ...fields }: Partial<StoredBooking> & { by: string }): StoredBooking {
      const { id: userRefOwner } = findAnybody(network.world, by).user;
      const booking = makeBooking({ id: network.createId('booking'), userRefOwner, ...fields });
      network.world.bookings.push(booking);
      return booking;
    },
  };
}

function listOwn(c: Call, userRef: string): StoredBooking[] {
  if (userRef !== requireCaller(c).user.id) throw permissionError();
  return c.env.world.bookings.filter(({ userRefOwner }) => userRefOwner === userRef);
}

/** The platform includes canceled bookings; the app leaves them out. */
function listOfPlaces(c: Call): StoredBooking[] {
  const { organizationRef, resourceRef, resourceType, ...limits } = c.req.query();
  const types = resourceType?.split(',');
  const places = new Set(
    c.env.world.resources
      .filter(
        (resource) =>
          (organizationRef ?? resource.organizationRef) === resource.organizationRef &&
          (resourceRef ?? resource.id) === resource.id &&
          (types === undefined || types.includes(resource.type)) &&
          isVisible(c.env.world, getCaller(c), resource.organizationRef, resource.visibilityType),
      )
      .map(({ id }) => id),
  );
  // Sorts after every date.
  const LATEST = '9';
  const {
    'startDate[lt]': startsBefore = LATEST,
    'startDate[gte]': startsFrom = '',
    'endDate[gt]': endsAfter = '',
    'endDate[lte]': endsUntil = LATEST,
  } = limits;
  return c.env.world.bookings.filter(
    ({ resourceRef: place, startDate, endDate }) =>
      startDate < startsBefore &&
      startDate >= startsFrom &&
      endDate > endsAfter &&
      endDate <= endsUntil &&
      places.has(place),
  );
}

function findBooking(c: Call): StoredBooking {
  const booking = c.env.world.bookings.find(({ id }) => id === c.req.param('id'));
  if (booking === undefined) throw new Refusal(404, 'EXCEPTION_BOOKING_NOT_FOUND');
  return booking;
}

function findOwnBooking(c: Call): StoredBooking {
  const booking = findBooking(c);
  if (booking.userRefOwner !== requireCaller(c).user.id) throw permissionError();
  if (booking.deleteDate != null) throw new Refusal(404, 'EXCEPTION_BOOKING_NOT_FOUND');
  return booking;
}

function quoteChange(c: Call, { charge: { promocode }, resourceRef }: StoredBooking, to: Reservation): Quote {
  return getQuote(c.env.world, getBookingSale(c.env.world, findResource(c, resourceRef), to), { promocode });
}

function writeDetails(c: Call, booking: StoredBooking, sent: Fields): void {
  if (typeof sent.title === 'string') booking.title = sent.title;
  if (typeof sent.memo === 'string') booking.memo = sent.memo;
  if (!Array.isArray(sent.attendees)) return;
  const invited = booking.attendees;
  booking.attendees = sent.attendees.map((attendee) => {
    const { id, user } = fieldsOf(attendee, 'attendee');
    // Whoever hides their name was sent without `user`, and comes back so.
    const hidden = invited.find((other) => other.id === id);
    if (hidden) return hidden;
    const userRef = textOf(fieldsOf(user, 'user'), 'id');
    findUser(c.env.world, userRef);
    const known = invited.find((other) => other.userRef === userRef);
    return known ?? { id: c.env.network.createId('attendee'), userRef };
  });
  for (const attendee of booking.attendees) {
    if (!invited.includes(attendee)) tellInvited(c, booking, attendee.userRef);
  }
}

function tellInvited(c: Call, { id, organizationRef, title }: StoredBooking, userRef: string): void {
  const person = requireCaller(c);
  if (userRef === person.user.id) return;
  sendPush(c.env.network, userRef, {
    title: `${fullName(person)} invites you to a meeting`,
    body: title,
    action: { type: 'ROOM_BOOKING_PUSH', organizationId: organizationRef, roomBookingId: id },
  });
}
