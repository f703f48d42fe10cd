import { type Call, createFamily } from '../family.ts';
import { requireCaller } from '../permissions.ts';
import { listDueInvoices } from './billing.ts';
import { showBooking } from './booking-records.ts';
import { showTicket } from './events.ts';
import { findLocation } from './organizations.ts';

export const widgets = createFamily();

widgets.get('/v1.0', (c) => {
  return c.json({ items: [...nextBookings(c), ...nextTickets(c), ...nextInvoices(c), ...nextVisits(c)] });
});

function nextBookings(c: Call) {
  const { user } = requireCaller(c);
  const own = c.env.world.bookings.filter(({ userRefOwner }) => userRefOwner === user.id);
  return soonest(own, (booking) => booking, 2).map((booking) => ({
    type: 'WIDGET_ITEM_TYPE_BOOKING',
    booking: { ...showBooking(c, booking), seats: booking.quantity },
  }));
}

function nextTickets(c: Call) {
  const { user } = requireCaller(c);
  const own = c.env.world.tickets.filter(({ userRef }) => userRef === user.id);
  return soonest(own, ({ eventRef }) => c.env.world.events.find(({ id }) => id === eventRef)!, 1)
    .map((ticket) => showTicket(c, ticket))
    .map((ticket) => ({
      type: 'WIDGET_ITEM_TYPE_EVENT_USER',
      eventTicket: { ...ticket, transaction: ticket.payment },
    }));
}

function nextInvoices(c: Call) {
  return listDueInvoices(c)
    .slice(0, 1)
    .map(({ amount, companyRef, currencyCode, id, organizationRef, title }) => ({
      type: 'WIDGET_ITEM_TYPE_INVOICE',
      invoice: { id, organizationRef, companyRef, title, amount, currencyCode },
    }));
}

function nextVisits(c: Call) {
  const { user } = requireCaller(c);
  const own = c.env.world.visits.filter(({ userRefVisitor }) => userRefVisitor === user.id);
  return soonest(own, ({ date }) => ({ startDate: date }), 1).map(
    ({ checkInDate = null, code, date, id, locationRef }) => {
      const { timezoneId, title, visitorsCheckOutEnabled } = findLocation(c, locationRef);
      const organization = { id: locationRef, timezoneId, title, visitorsCheckOutEnabled };
      return { type: 'WIDGET_ITEM_TYPE_VISIT', visit: { id, date, code, checkInDate, organization } };
    },
  );
}

type Time = { startDate: string; endDate?: string | null };

function soonest<Item extends { id: string; deleteDate?: string | null }>(
  items: Item[],
  getTime: (item: Item) => Time,
  count: number,
): Item[] {
  const now = new Date().toISOString();
  return items
    .filter((item) => {
      const { endDate, startDate } = getTime(item);
      return item.deleteDate == null && (endDate ?? startDate) > now;
    })
    .sort((one, other) => Date.parse(getTime(one).startDate) - Date.parse(getTime(other).startDate))
    .slice(0, count);
}
