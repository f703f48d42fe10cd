import { type Call, createFamily } from '../family.ts';
import { page } from '../paging.ts';
import { noPermission, signedIn } from '../permissions.ts';
import { found } from '../refusals.ts';
import type { Reservation } from '../world/bookings.ts';
import { showBookedResource } from './resources.ts';
import { showUser } from './users.ts';

/** Bookings of every type of resource: the platform began with rooms. */
export const roomBookings = createFamily();

/** A member's own bookings. */
roomBookings.get('/v1.3', (c) => {
  const { user } = signedIn(c);
  const { limit = '25', order, userRef } = c.req.query();
  if (userRef !== user.id) throw noPermission();
  return c.json(
    page(
      c,
      'bookings',
      c.env.world.bookings
        .filter((booking) => booking.userRefOwner === user.id)
        .map((booking) => showBooking(c, booking)),
      {
        by: ({ startDate, id }) => `${startDate} ${id}`,
        newestFirst: order === 'startDate:desc',
        size: Number(limit),
      },
    ),
  );
});

roomBookings.get('/v1.2/:id', (c) => {
  const { user } = signedIn(c);
  const booking = found(
    c.env.world.bookings.find(({ id }) => id === c.req.param('id')),
    'The booking',
  );
  if (booking.userRefOwner !== user.id && !booking.attendees.some(({ userRef }) => userRef === user.id)) {
    throw noPermission();
  }
  return c.json({ booking: showBooking(c, booking) });
});

export function showBooking(c: Call, { attendees, userRefDeletedBy, ...booking }: Reservation) {
  const { world } = c.env;
  const person = signedIn(c);
  const show = (id: string) => showUser(world, person, id);
  return {
    ...booking,
    resource: showBookedResource(c, booking.resourceRef),
    userOwner: show(booking.userRefOwner),
    userCreator: show(booking.userRefCreator),
    userDeletedBy: userRefDeletedBy === undefined ? undefined : show(userRefDeletedBy),
    attendees: attendees.map(({ id, userRef }) => ({ id, user: show(userRef) })),
  };
}
