import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';

import { createCaller } from '../caller.ts';
import { type Demo, startDemo } from '../server.ts';
import { MAIN_MEMBER_EMAIL } from '../world/people.ts';

let demo: Demo;
let call: ReturnType<typeof createCaller>;
beforeAll(async () => {
  demo = await startDemo();
});
beforeEach(() => {
  demo.reset();
  call = createCaller(demo, MAIN_MEMBER_EMAIL);
});
afterAll(() => demo.close());

const join = (id: string, payment?: object) =>
  call('POST', '/events/tickets/v1', { ticket: { event: { id }, payment } });

test('lists every event of a location once, upcoming ones first', async () => {
  const events = [];
  let next: string | undefined = 'locationRef=london&order=relevance';
  while (next !== undefined) {
    const { body }: Awaited<ReturnType<typeof call>> = await call('GET', `/events/v1?${next}`);
    events.push(...body.events);
    next = body.searchQueryNext;
  }
  const ids = events.map(({ id }) => id);
  expect(new Set(ids).size).toBe(ids.length);
  expect(ids.length).toBeGreaterThan(150);
  const isOver = events.map(({ startDate, endDate }) => Date.parse(endDate ?? startDate) < Date.now());
  expect(isOver).toEqual([...isOver].sort());
  expect(events[isOver.indexOf(true)].startDate > events.at(-1).startDate).toBe(true);
});

test('a ticket costs the quoted price, can be bought once, and is refunded in credits', async () => {
  const { paymentMethods, price } = (
    await call('GET', '/events/v1.2/event-drawing/payment_methods?promocode=SOUP&role=member')
  ).body;
  expect(price.money).toMatchObject({ unitAmount: 12, grossAmount: 6 });
  const { customerId } = paymentMethods.find(({ category }: { category: string }) => category === 'credits');
  const payment = { method: { type: 'credits', credits: { customer: { id: customerId } } }, discounts: [] };
  const { ticket } = (await join('event-drawing', payment)).body;
  expect(-ticket.payment.price.credits.permanentAmount).toBe(price.credits.amount);
  expect((await join('event-drawing', payment)).body.details.exception).toBe(
    'EXCEPTION_EVENT_ALREADY_JOINED',
  );
  const canceled = (await call('DELETE', `/events/tickets/v1/${ticket.id}`, {})).body.ticket;
  expect(canceled.payment.refund.credits.amountTotal).toBe(price.credits.amount);
});

test('the last seat can be taken only once', async () => {
  const read = async () => (await call('GET', '/events/v1/event-last-seat')).body.event;
  const { attendees, limitedAttendees } = await read();
  expect(limitedAttendees.limit - attendees).toBe(1);
  demo.joinEvent({ by: 'tomasz@lantern.example', eventId: 'event-last-seat' });
  const payment = { method: { type: 'paymentGateway', paymentGateway: { type: 'stripe' } }, discounts: [] };
  expect((await join('event-last-seat', payment)).status).toBe(409);
  expect((await read()).attendees).toBe(limitedAttendees.limit);
});
