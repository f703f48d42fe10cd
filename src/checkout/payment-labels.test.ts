import { expect, test, vi } from 'vitest';

import { createAppIntl } from '#/rules/intl';
import type { Booking } from '#/rules/records/bookings';
import type { Payment } from '#/rules/records/payments';

import {
  getBookingPaymentDate,
  getPaymentMethod,
  getBookingPaymentMethod,
  getPaymentStatus,
  getBookingPaymentStatus,
} from './payment-labels';

const intl = createAppIntl({ locale: 'en' });
const company = { title: 'Otter & Compass', organization: { title: 'Wharf Road' } };
const euros = { type: 'money', money: { grossAmount: 30.3, currencyCode: 'EUR' } };
const refunds = (...amounts: number[]) => ({
  money: amounts.map((grossAmount) => ({ grossAmount, currencyCode: 'EUR' })),
});

test.each([
  [
    {
      method: { type: 'credits', credits: { customer: { type: 'company', ...company } } },
      status: 'succeeded',
    },
    'Otter & Compass credits, Paid',
  ],
  [
    {
      method: { type: 'invoice', invoice: { customer: { type: 'membership', title: 'Nora' } } },
      status: 'pending',
    },
    'Personal invoice, Pending',
  ],
  [
    {
      method: { type: 'paymentGateway', paymentGateway: { label: 'Visa 42' } },
      price: euros,
      refunds: refunds(10.1, 20.2),
    },
    'Visa 42, Refunded',
  ],
  [{ method: { type: 'external' }, price: euros, refunds: refunds(10), dispute: {} }, 'External, Disputed'],
  [{ method: { type: 'barter' }, price: euros, refunds: refunds(10) }, 'Free, Partially refunded'],
])('a ticket or an order %j', (payment, text) => {
  const given = { intl, payment: payment as Payment };
  expect(`${getPaymentMethod(given)}, ${getPaymentStatus(given)}`).toBe(text);
});

test.each([
  ['PAYMENT_TYPE_CHARGE_CARD', { billItem: { company } }, 'Otter & Compass invoice, Paid'],
  ['PAYMENT_TYPE_CHARGE_CARD', { transaction: {} }, 'Company invoice, undefined'],
  [
    'PAYMENT_TYPE_CREDITS_COMPANY',
    { transaction: { credits: { company, status: 'succeeded' } } },
    'Otter & Compass credits • Wharf Road, Paid',
  ],
  [
    'PAYMENT_TYPE_CREDITS_PERSONAL',
    { transaction: { credits: { membership: company, status: 'pending' } } },
    'Personal credits • Wharf Road, Pending',
  ],
  [
    'PAYMENT_TYPE_DAY_PASSES_COMPANY',
    { transaction: { dayPasses: { status: 'canceled' } } },
    'Company day passes, Canceled',
  ],
  [
    'PAYMENT_TYPE_STRIPE',
    {
      transaction: {
        money: { amount: 9, paymentCategory: 'paymentGateway', status: 'APPROVED', dispute: {} },
      },
    },
    'Payment gateway, Disputed',
  ],
  [
    'PAYMENT_TYPE_STRIPE',
    { transaction: { money: { amount: 9, dispute: {} }, refunds: [{ amount: 4 }] } },
    'Free, Partially refunded',
  ],
])('a booking %s %j', (paymentType, paid, text) => {
  const given = { intl, paymentType, ...paid } as unknown as { intl: typeof intl } & Booking;
  expect(`${getBookingPaymentMethod(given)}, ${getBookingPaymentStatus(given)}`).toBe(text);
});

test("scheduled credits show the date in their location's time zone", () => {
  vi.stubEnv('TZ', 'UTC');
  const credits = { amount: -3, scheduleDate: '2024-03-31T20:00:00Z', timezoneId: 'Asia/Tokyo' };
  expect(getBookingPaymentDate({ intl, transaction: { credits } })).toMatch(
    /^Scheduled for Apr 1, 2024, 0?5:00/,
  );
});
