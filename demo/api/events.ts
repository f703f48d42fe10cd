import { type Call, createFamily } from '../family.ts';
import { page } from '../paging.ts';
import { noPermission, signedIn } from '../permissions.ts';
import { found } from '../refusals.ts';
import type { Ticket } from '../world/events.ts';
import { findLocation } from './organizations.ts';
import { showUser } from './users.ts';

export const events = createFamily();

/** A member's own tickets, those for the latest events first. */
events.get('/tickets/v1', (c) => {
  const { user } = signedIn(c);
  const { includeDeleted, userRef } = c.req.query();
  if (userRef !== user.id) throw noPermission();
  const own = c.env.world.tickets.filter(
    (ticket) => ticket.userRef === user.id && (includeDeleted === 'true' || ticket.deleteDate === undefined),
  );
  return c.json(
    page(
      c,
      'tickets',
      own.map((ticket) => showTicket(c, ticket)),
      { by: ({ event, id }) => `${event.startDate} ${id}`, newestFirst: true },
    ),
  );
});

events.get('/tickets/v1/:id', (c) => {
  const ticket = found(
    c.env.world.tickets.find(({ id }) => id === c.req.param('id')),
    'The ticket',
  );
  if (ticket.userRef !== signedIn(c).user.id) throw noPermission();
  return c.json({ ticket: showTicket(c, ticket) });
});

export function showTicket(c: Call, { userRefDeletedBy, ...ticket }: Ticket) {
  const person = signedIn(c);
  const event = found(
    c.env.world.events.find(({ id }) => id === ticket.eventRef),
    'The event',
  );
  const { id, timezoneId } = findLocation(c, event.locationRef);
  return {
    ...ticket,
    locationRef: id,
    event: { ...event, location: { id, timezoneId } },
    user: showUser(c.env.world, person, ticket.userRef),
    userDeletedBy:
      userRefDeletedBy === undefined ? undefined : showUser(c.env.world, person, userRefDeletedBy),
  };
}
