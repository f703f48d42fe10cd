import { expect, test } from 'vitest';

import { createBookings } from './bookings.ts';
import { createDays } from './days.ts';
import { createTickets, makeEvent } from './events.ts';
import { makeResource } from './resources.ts';
import { createWorld } from './world.ts';

const now = new Date();
const world = createWorld({ url: 'http://localhost', now });
const locations = world.organizations;

test('adding a record changes no other', () => {
  const attic = makeResource({ id: 'room-attic', popularity: 0.5 });
  const resources = [attic, ...world.resources];
  const bookings = createBookings({ ...world, resources, days: createDays(now) });
  expect(bookings.length).toBeGreaterThan(world.bookings.length);
  expect(bookings.filter(({ resourceRef }) => resourceRef !== attic.id)).toEqual(world.bookings);

  const tickets = createTickets(locations, [makeEvent(), ...world.events]);
  expect(tickets.filter(({ eventRef }) => eventRef !== 'event-new')).toEqual(world.tickets);
});

test('no two records of a table share an id', () => {
  for (const [table, rows] of Object.entries(world)) {
    const ids = Array.isArray(rows) ? rows.map((row) => (row as { id?: string }).id).filter(Boolean) : [];
    expect([table, new Set(ids).size]).toEqual([table, ids.length]);
  }
});
