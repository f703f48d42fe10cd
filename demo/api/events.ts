import type { CheckoutQuote, ItemPrice } from '../../src/rules/records/checkout.ts';
import type { Event, EventTicket } from '../../src/rules/records/events.ts';
import { isRefundDeadlinePassed } from '../../src/rules/refunds.ts';
import { charge, refund } from '../checkout/charges.ts';
import { matchesPaymentMethod, readPromocode } from '../checkout/methods.ts';
import type { ListPrice } from '../checkout/prices.ts';
import { getQuote, type Quote, showItemPrice } from '../checkout/quote.ts';
import { getRequest, showPayment } from '../checkout/records.ts';
import { type Call, createFamily, fieldsOf, queryOf, readBody, textOf } from '../family.ts';
import type { DemoNetwork } from '../network.ts';
import { page } from '../paging.ts';
import { requireFeature, permissionError, requireCaller, getCaller } from '../permissions.ts';
import { requireFound, Refusal } from '../refusals.ts';
import { makeTicket, type StoredEvent, type StoredTicket } from '../world/events.ts';
import type { World } from '../world/world.ts';
import { findLocation } from './organizations.ts';
import { translate } from './translations.ts';
import { findAnybody, showParticipant, showUser } from './users.ts';

export const events = createFamily();

events.get('/v1', (c) => {
  const { order, 'endDate[gt]': after = '', 'startDate[lt]': before = '9' } = c.req.query();
  const { id } = requireFeature(c, queryOf(c, 'locationRef'), 'events');
  const here = c.env.world.events.filter(
    ({ locationRef, startDate, endDate }) =>
      locationRef === id && startDate < before && (endDate ?? startDate) > after,
  );
  const by = order === 'relevance' ? getRelevance : ({ startDate }: StoredEvent) => startDate;
  return c.json(
    page(c, 'events', here, {
      by: (event) => `${by(event)} ${event.id}`,
      show: (event) => showEvent(c, event),
    }),
  );
});

events.get('/tickets/v1', (c) => {
  const { eventRef, includeDeleted, userRef } = c.req.query();
  const { tickets } = c.env.world;
  if (eventRef !== undefined) {
    const event = findVisibleEvent(c, eventRef);
    const here = tickets.filter((ticket) => ticket.eventRef === event.id && ticket.deleteDate == null);
    return c.json({ tickets: here.map((ticket) => showTicket(c, ticket)) });
  }
  const { user } = requireCaller(c);
  if (userRef !== user.id) throw permissionError();
  const own = tickets.filter(
    (ticket) => ticket.userRef === user.id && (includeDeleted === 'true' || ticket.deleteDate == null),
  );
  return c.json(
    page(c, 'tickets', own, {
      by: (ticket) => `${findEvent(c, ticket.eventRef).startDate} ${ticket.id}`,
      newestFirst: true,
      show: (ticket) => showTicket(c, ticket),
    }),
  );
});

events.post('/tickets/v1', async (c) => {
  const { network, world } = c.env;
  const { user } = requireCaller(c);
  const sent = await readBody(c, 'ticket');
  const event = findVisibleEvent(c, textOf(fieldsOf(sent.event, 'event'), 'id'));
  if (hasJoined(world, event, user.id)) throw new Refusal(409, 'EXCEPTION_EVENT_ALREADY_JOINED');
  if (!isOpen(world, event)) throw new Refusal(409, undefined, 'Nobody can join the event any more.');
  const id = network.createId('ticket');
  const payment = sent.payment === undefined ? undefined : fieldsOf(sent.payment, 'payment');
  const ticket = makeTicket({
    id,
    eventRef: event.id,
    userRef: user.id,
    charge: charge(world, quoteTicket(c, event, readPromocode(payment)), {
      id: `charge-${id}`,
      userRef: user.id,
      title: event.title,
      isChosen: matchesPaymentMethod(payment),
    }),
  });
  world.tickets.push(ticket);
  return c.json({ ticket: showTicket(c, ticket) });
});

/** Unlike in lists, the ticket has its owner's full profile. */
events.get('/tickets/v1/:id', (c) => {
  const stored = findTicket(c);
  const ticket = showTicket(c, stored);
  const user = ticket.user && showUser(c.env.world, getCaller(c), stored.userRef);
  return c.json({ ticket: { ...ticket, user } });
});

events.delete('/tickets/v1/:id', (c) => {
  const ticket = findTicket(c);
  const { user } = requireCaller(c);
  if (ticket.userRef !== user.id) throw permissionError();
  Object.assign(ticket, { deleteDate: new Date().toISOString(), userRefDeletedBy: user.id });
  refund(c.env.world, ticket.charge, isRefundDeadlinePassed(findEvent(c, ticket.eventRef), Date.now()));
  return c.json({ ticket: showTicket(c, ticket) });
});

events.get('/v1/:id', (c) => c.json({ event: showEvent(c, findVisibleEvent(c, c.req.param('id'))) }));

events.get('/v1.0/:id/translation', (c) =>
  c.json({ text: translate(findVisibleEvent(c, c.req.param('id')).description, queryOf(c, 'locale')) }),
);

events.get('/v1.2/:id/payment_methods', (c) => {
  const event = findVisibleEvent(c, c.req.param('id'));
  const quote = quoteTicket(c, event, c.req.query('promocode'));
  return c.json({
    ...quote.answer,
    price: showItemPrice(quote, listPrice(event)),
  } satisfies CheckoutQuote<ItemPrice>);
});

export function createEventControls(network: DemoNetwork) {
  return {
    joinEvent({ by, eventId }: { by: string; eventId: string }): void {
      const userRef = findAnybody(network.world, by).user.id;
      network.world.tickets.push(makeTicket({ id: network.createId('ticket'), eventRef: eventId, userRef }));
    },
  };
}

export function showTicket(
  c: Call,
  { charge: paid, userRefDeletedBy, ...ticket }: StoredTicket,
): EventTicket {
  const { world } = c.env;
  const viewer = getCaller(c);
  const event = findEvent(c, ticket.eventRef);
  const { id: organizationRef, timezoneId } = findLocation(c, event.locationRef);
  const show = (userRef: string) => showParticipant(world, viewer, { userRef, organizationRef });
  return {
    ...ticket,
    locationRef: organizationRef,
    event: { ...event, location: { id: organizationRef, timezoneId } },
    user: show(ticket.userRef),
    userDeletedBy: userRefDeletedBy === undefined ? undefined : show(userRefDeletedBy),
    ...(ticket.userRef === viewer?.user.id
      ? { payment: showPayment(world, paid, !isRefundDeadlinePassed(event, Date.now())) }
      : {}),
  };
}

function showEvent(c: Call, event: StoredEvent): Event {
  const { world } = c.env;
  const userId = getCaller(c)?.user.id;
  return {
    ...event,
    attendees: countAttendees(world, event),
    joined: userId !== undefined && hasJoined(world, event, userId),
  };
}

/** Unpaid tickets don't count yet. */
function countAttendees({ tickets }: World, { id }: StoredEvent): number {
  return tickets.filter(
    ({ charge: paid, deleteDate, eventRef, role }) =>
      eventRef === id && role === 'attendee' && deleteDate == null && getRequest(paid) === undefined,
  ).length;
}

function hasJoined({ tickets }: World, { id }: StoredEvent, userId: string): boolean {
  return tickets.some(
    ({ eventRef, userRef, deleteDate }) => eventRef === id && userRef === userId && deleteDate == null,
  );
}

function isOpen(world: World, event: StoredEvent): boolean {
  const { applicationType, cancelDate, endDate, limitedAttendees, startDate } = event;
  const isFull = limitedAttendees.enabled && countAttendees(world, event) >= (limitedAttendees.limit ?? 0);
  const isOver = Date.parse(endDate ?? startDate) < Date.now();
  return applicationType === 'purchase' && cancelDate == null && !isFull && !isOver;
}

function quoteTicket(c: Call, event: StoredEvent, promocode: unknown): Quote {
  const price = listPrice(event);
  return getQuote(
    c.env.world,
    {
      purpose: 'events',
      location: findLocation(c, event.locationRef),
      price: Object.keys(price).length === 0 ? 'free' : price,
      buyerId: requireCaller(c).user.id,
    },
    { promocode },
  );
}

function listPrice({ price: { money, credits } }: StoredEvent): ListPrice {
  return {
    ...(money.enabled ? { money: money.amount } : {}),
    ...(credits.enabled ? { credits: credits.amount } : {}),
  };
}

/** Sort keys are texts: those of past events count down, so that the latest is first. */
function getRelevance({ startDate, endDate }: StoredEvent): string {
  const isOver = Date.parse(endDate ?? startDate) < Date.now();
  return isOver ? `2 ${1e14 - Date.parse(startDate)}` : `1 ${startDate}`;
}

function findVisibleEvent(c: Call, id: string): StoredEvent {
  const event = findEvent(c, id);
  requireFeature(c, event.locationRef, 'events');
  return event;
}

function findEvent(c: Call, id: string): StoredEvent {
  return requireFound(
    c.env.world.events.find((event) => event.id === id),
    'The event',
  );
}

function findTicket(c: Call): StoredTicket {
  return requireFound(
    c.env.world.tickets.find(({ id }) => id === c.req.param('id')),
    'The ticket',
  );
}
