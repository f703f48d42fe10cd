import { expect, test } from 'vitest';

import { createAppIntl } from './intl.ts';
import type { ShopOrder } from './records/shop.ts';
import { getBookingStatus, getOrderStatus, getTicketStatus, type Status } from './row-status.ts';

const intl = createAppIntl({ locale: 'en' });
const now = '2026-05-12T20:00:00Z';
const running = { startDate: '2026-05-12T19:00:00Z', endDate: '2026-05-12T21:00:00Z' };
const past = { startDate: '2026-05-10T18:00:00Z', endDate: '2026-05-10T19:30:00Z' };
// Texts name a zone only if it isn't the machine's own, so this is a rare one.
const location = { timezoneId: 'Pacific/Honolulu' };

function summarize({ line3Text, ...flags }: Partial<Status>) {
  const raised = Object.entries(flags).filter(([, isRaised]) => isRaised);
  return [line3Text?.replace(/\s/g, ' '), ...raised.map(([name]) => name)];
}

test.each([
  [{}, ['Now until 11:00 AM HST', 'isNow']],
  [{ transaction: { money: { status: 'PROCESSING' } } }, ['Pending payment', 'isNow', 'isPaymentPending']],
  [{ transaction: { money: { status: 'APPROVED', dispute: {} } } }, ['Disputed', 'isCanceled', 'isNow']],
  [
    { deleteDate: now, transaction: { money: { status: 'PENDING' } } },
    ['Canceled', 'isCanceled', 'isNow', 'isPaymentPending'],
  ],
  [past, ['May 10, 8:00 AM – 9:30 AM HST']],
  [{ resource: null, deleteDate: now }, ['Canceled', 'isCanceled', 'isNow']],
])('a booking %j', (fields, summary) => {
  const booking = { ...running, resource: { organization: location }, ...fields } as Parameters<
    typeof getBookingStatus
  >[0];
  expect(summarize(getBookingStatus(booking, intl, now))).toEqual(summary);
});

test.each([
  [running, {}, ['Now until 11:00 AM HST', 'isNow']],
  [past, {}, ['2 days ago']],
  [past, { payment: { status: 'pending' } }, ['Pending payment', 'isPaymentPending']],
  [past, { payment: { status: 'succeeded', dispute: {} } }, ['Disputed', 'isCanceled']],
  [running, { deleteDate: now }, ['Canceled', 'isCanceled', 'isNow']],
  [{ startDate: past.startDate }, {}, ['2 days ago']],
  [{}, { event: null }, ['']],
] as const)('a ticket for %j with %j', (times, fields, summary) => {
  const event = { title: 'Soup', location, startDate: now, ...times };
  expect(summarize(getTicketStatus({ event, ...fields }, intl, now))).toEqual(summary);
});

test.each([
  [{ status: 'inProgress' }, ['2 hours ago • In progress']],
  [{ status: 'canceled' }, ['2 hours ago • Canceled']],
  [{ status: 'lost' }, ['2 hours ago']],
  [{}, ['2 hours ago']],
  [{ status: 'canceled', deleteDate: now, payment: { status: 'pending' } }, ['Canceled', 'isCanceled']],
] as const)('an order %j', (fields, summary) => {
  const order = { createDate: '2026-05-12T18:00:00Z', ...fields } as ShopOrder;
  const { isCanceled, line3Text } = getOrderStatus(order, intl, now);
  expect(summarize({ isCanceled, line3Text })).toEqual(summary);
});
