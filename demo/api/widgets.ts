import { type Call, createFamily } from '../family.ts';
import { signedIn } from '../permissions.ts';
import { showBooking } from './booking-records.ts';
import { showTicket } from './events.ts';

export const widgets = createFamily();

/** What is on, or comes next, for the member. */
widgets.get('/v1.0', (c) => {
  const { user } = signedIn(c);
  const others = c.env.world.widgets.filter(({ userRef }) => userRef === user.id).map(({ item }) => item);
  return c.json({ items: [...nextBookings(c), ...nextTickets(c), ...others] });
});

function nextBookings(c: Call) {
  const { user } = signedIn(c);
  const own = c.env.world.bookings.filter(({ userRefOwner }) => userRefOwner === user.id);
  return soonest(own, (booking) => booking, 2).map((booking) => ({
    type: 'WIDGET_ITEM_TYPE_BOOKING',
    booking: { ...showBooking(c, booking), seats: booking.quantity },
  }));
}

function nextTickets(c: Call) {
  const { user } = signedIn(c);
  const own = c.env.world.tickets.filter(({ userRef }) => userRef === user.id);
  return soonest(own, ({ eventRef }) => c.env.world.events.find(({ id }) => id === eventRef)!, 1)
    .map((ticket) => showTicket(c, ticket))
    .map((ticket) => ({
      type: 'WIDGET_ITEM_TYPE_EVENT_USER',
      eventTicket: { ...ticket, transaction: ticket.payment },
    }));
}

type Time = { startDate: string; endDate?: string | null };

function soonest<Item extends { deleteDate?: string | null }>(
  items: Item[],
  getTime: (item: Item) => Time,
  count: number,
): Item[] {
  const now = new Date().toISOString();
  return items
    .filter((item) => item.deleteDate == null && (getTime(item).endDate ?? '') > now)
    .sort((one, other) => Date.parse(getTime(one).startDate) - Date.parse(getTime(other).startDate))
    .slice(0, count);
}
