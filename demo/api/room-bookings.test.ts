import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';

import type { Booking } from '../../src/rules/records/bookings.ts';
import type { BookingPrice, CheckoutQuote } from '../../src/rules/records/checkout.ts';
import { createCaller } from '../caller.ts';
import { type Demo, startDemo } from '../server.ts';
import { createDays } from '../world/days.ts';
import { MAIN_MEMBER_EMAIL } from '../world/people.ts';

// Days count from today, so midnight must not pass.
vi.useFakeTimers({ toFake: ['Date'] });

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

const at = (day: number, time: string) => createDays(new Date()).at(day, time, 'Europe/London');
const span = (day: number, from = '10:00', to = '12:00') => ({
  startDate: at(day, from),
  endDate: at(day, to),
});

type Asked = { startDate: string; endDate: string; quantity?: number; promocode?: string };

async function quote(resourceRef: string, asked: Asked): Promise<CheckoutQuote<BookingPrice>> {
  const query = new URLSearchParams({ role: 'member', userRef: 'user-nora' });
  for (const [key, value] of Object.entries(asked)) if (value) query.set(key, String(value));
  return (await call('GET', `/resources/v1.1/${resourceRef}/payment_methods?${query}`)).body;
}

async function book(resourceRef: string, { promocode, ...asked }: Asked, methodId?: string) {
  const { paymentMethods, promocode: accepted } = await quote(resourceRef, { promocode, ...asked });
  const method = methodId ? paymentMethods!.find(({ id }) => id === methodId)! : paymentMethods![0]!;
  return call('POST', '/room_bookings/v1.3', {
    booking: {
      ...asked,
      resourceRef,
      userRefOwner: 'user-nora',
      paymentType: method.type,
      membershipRefOwner: method.membershipRefOwner,
      attendees: [{ user: { id: 'user-tomasz' } }],
    },
    ...(method.isSaved ? { paymentMethodId: method.id } : {}),
    ...(accepted ? { promocodeRef: accepted.code } : {}),
  });
}

async function readBalances() {
  const { memberships } = (await call('GET', '/memberships/v1.4/my')).body;
  const { companies } = (await call('GET', '/companies/v1.0/my')).body;
  return [...memberships, ...companies].map(({ creditsBalance, dayPassesBalance }) => [
    creditsBalance,
    dayPassesBalance,
  ]);
}

describe('a booking costs the quoted price, and is refunded if canceled in time', () => {
  test.each([
    ['room-una-corda', 'credits-company-otter-compass', 'credits', undefined],
    ['room-una-corda', 'credits-membership-nora-berlin', 'credits', 'TOWPATH10'],
    ['desk-canal-windows', 'day-passes-membership-nora-london', 'dayPasses', undefined],
    ['room-una-corda', 'invoice-membership-nora-london', 'money', 'TOWPATH10'],
    ['desk-canal-windows', 'card-nora', 'money', 'DESK5'],
    ['room-kittkammer', 'free', 'money', undefined],
    // Berlin adds the tax to its prices, and is open all night.
    ['room-schmelzofen', 'new-stripe', 'money', undefined, span(4, '20:00', '21:00')],
  ] as const)(
    '%s by %s',
    async (resourceRef, methodId, part, promocode, time = span(4, '16:00', '17:00')) => {
      const before = await readBalances();
      const asked = { ...time, promocode };
      const { price } = await quote(resourceRef, asked);
      const wanted = part === 'money' ? price!.money!.grossAmount : price![part]!.amount;
      const { body } = await book(resourceRef, asked, methodId);
      const { transaction, billItem } = body.booking as Booking;
      expect(Math.abs(billItem?.grossAmount ?? transaction?.[part]?.amount ?? 0)).toBe(wanted);

      if (methodId === 'new-stripe') {
        expect(body.paymentUrl).toBe(transaction!.money!.payment!.url);
        demo.settlePayment({ id: transaction!.money!.payment!.requestId!, status: 'success' });
      }
      const { refund } = (await call('DELETE', `/room_bookings/v1.1/${body.booking.id}`)).body;
      expect(refund?.[part] ?? 0).toBe(wanted);
      expect(await readBalances()).toEqual(before);
    },
  );
});

test('credits are not refunded after the deadline', async () => {
  demo.store({ resources: [{ id: 'room-una-corda', refundThreshold: 'noRefund' }] });
  const { booking } = (await book('room-una-corda', span(3))).body;
  const before = await readBalances();
  expect((await call('DELETE', `/room_bookings/v1.1/${booking.id}`)).body).toEqual({});
  expect(await readBalances()).toEqual(before);
});

test('a charge for a later period is scheduled until the booking is canceled', async () => {
  const query = 'subscriptionRef=subscription-membership-nora-london';
  const listScheduled = async () =>
    (await call('GET', `/transactions/v1.3/credits/scheduled?${query}`)).body.scheduledTransactions;
  const { booking } = (await book('room-una-corda', span(20), 'credits-membership-nora-london')).body;
  expect(await listScheduled()).toMatchObject([{ booking: { id: booking.id } }]);
  await call('DELETE', `/room_bookings/v1.1/${booking.id}`);
  expect(await listScheduled()).toEqual([]);
});

test.each([
  ['room-una-corda', span(1), 'BOOKING_CONFLICT'],
  ['room-una-corda', span(-1), 'BOOKING_PAST_DATE'],
  ['room-una-corda', span(120), 'BOOKING_EXCEEDS_BOOK_AHEAD_LIMIT'],
  ['room-una-corda', span(16), 'BOOKING_DAY_UNAVAILABLE'],
  ['room-una-corda', span(3, '05:00', '07:30'), 'BOOKING_UNAVAILABLE_TIME_SLOT'],
  ['room-una-corda', span(3, '12:00', '10:00'), 'BOOKING_START_DATE_GREATER_THAN_END_DATE'],
  ['room-una-corda', span(3, '10:00', '10:15'), 'BOOKING_LESS_THAN_MIN_DURATION'],
  ['room-una-corda', span(3, '09:00', '17:30'), 'BOOKING_EXCEEDS_MAX_DURATION'],
  ['room-fermata', span(3), 'BOOKING_PARTIAL_DAY_NOT_ALLOWED'],
  ['room-ostinato', span(3), 'BOOKING_BOOKER_INVALID'],
  ['desk-canal-windows', { ...span(3), quantity: 13 }, 'BOOKING_CONFLICT'],
  ['room-una-corda', span(3, '10:00', '17:00'), 'PAYMENT_FAILED', 'card-declined'],
] as const)('%s %j is refused: %s', async (resourceRef, asked, exception, methodId?: string) => {
  const { body } = await book(resourceRef, asked, methodId);
  expect(body.details?.exception).toBe(`EXCEPTION_${exception}`);
});

test('a change costs the previewed price, and is refused after the deadline', async () => {
  const { booking } = (await book('room-una-corda', span(3), 'credits-membership-nora-london')).body;
  const change = (to: object) =>
    call('PUT', `/room_bookings/v1.3/${booking.id}`, { booking: { ...booking, ...to } });
  const longer = span(3, '10:00', '13:00');
  const preview = `endDate=${longer.endDate}&quantity=1&startDate=${longer.startDate}`;
  const { price } = (await call('GET', `/room_bookings/v1.0/${booking.id}/price?${preview}`)).body;
  const changed = (await change(longer)).body.booking;
  expect(-changed.transaction.credits.amount).toBe(price.credits.amount);
  expect(changed.attendees).toEqual(booking.attendees);

  demo.store({ bookings: [{ id: booking.id, refundThreshold: 'oneWeek' }] });
  expect((await change(span(3, '10:00', '11:00'))).status).toBe(400);
  expect((await change({ ...longer, title: 'Later' })).body.booking.title).toBe('Later');
});

test('others see that a room is booked, but no details', async () => {
  const path = `/room_bookings/v1.3?${new URLSearchParams({
    'startDate[lt]': at(2, '00:00'),
    'endDate[gt]': at(1, '00:00'),
    resourceRef: 'room-una-corda',
  })}`;
  const [own] = (await call('GET', path)).body.bookings;
  expect(own).toMatchObject({ title: 'Map room: spring edition', memo: expect.any(String) });
  const [seen] = (await createCaller(demo)('GET', path)).body.bookings;
  expect(seen).toMatchObject({ id: own.id, title: '', resource: { title: 'Una Corda' } });
  expect(seen).not.toHaveProperty('memo');
  expect(seen).not.toHaveProperty('transaction');
});

test('an unchanged booking is quoted at the price that was paid', async () => {
  const { bookings } = (await call('GET', '/room_bookings/v1.3?userRef=user-nora')).body;
  const paid = bookings.filter(({ deleteDate, transaction }: Booking) => !deleteDate && transaction?.money);
  expect(paid.length).toBeGreaterThan(20);
  for (const { endDate, id, quantity, startDate, transaction } of paid) {
    const query = new URLSearchParams({ startDate, endDate, quantity });
    const { price } = (await call('GET', `/room_bookings/v1.0/${id}/price?${query}`)).body;
    expect([id, price.money.grossAmount]).toEqual([id, transaction.money.amount]);
  }
});
