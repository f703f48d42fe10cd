import { describe, expect, test } from 'vitest';

import { createAppIntl } from '#/rules/intl';
import type { Booking } from '#/rules/records/bookings';

import { getChangeNotice, getPricePreview } from './price-changes';

const intl = createAppIntl({ locale: 'en' });

const credits = (amount: number, more = {}) => ({ transaction: { credits: { amount, ...more } } });
const dayPasses = (amount: number) => ({ transaction: { dayPasses: { amount } } });
const money = (amount: number) => ({ transaction: { money: { amount, currencyCode: 'EUR' } } });
const bill = (grossAmount: number) => ({ billItem: { id: '1', grossAmount, currencyCode: 'EUR' } });
const pending = { status: 'pending' };

test.each([
  ['nothing', credits(-3), credits(-3), 'Booking changed.'],
  ['more credits', credits(-3), credits(-4.5), 'Booking changed. 1.5☆ charged.'],
  ['fewer day passes', dayPasses(-3), dayPasses(-1), 'Booking changed. 2 day passes refunded.'],
  ['a rounding error', money(10.1 + 20.2), money(30.3), 'Booking changed.'],
  [
    'an invoice that tells more than the credits',
    { ...bill(10), ...credits(-1) },
    { ...bill(25), ...credits(-9) },
    'Booking changed. €15.00 charged.',
  ],
  ['a price where there was none', {}, bill(12), 'Booking changed. €12.00 charged.'],
  [
    'what is charged later',
    credits(-3, pending),
    credits(-5, { ...pending, scheduleDate: '2025-04-01' }),
    'Booking changed. Scheduled transaction increased by 2☆.',
  ],
  [
    'what was to be charged later',
    credits(-3, pending),
    credits(-5, { status: 'succeeded' }),
    'Booking changed and paid. Booking price increased by 2☆.',
  ],
  [
    'only when it is charged',
    credits(-3, pending),
    credits(-3, { status: 'succeeded' }),
    'Booking changed and paid.',
  ],
])('a change of %s', (_case, before, now, notice) => {
  const [bookingOld, bookingUpdated] = [before, now] as unknown as [Booking, Booking];
  expect(getChangeNotice({ bookingOld, bookingUpdated, intl })).toBe(notice);
});

describe('before a change the member reads', () => {
  test.each([
    ['PAYMENT_TYPE_CREDITS_COMPANY', credits(-3), { credits: { amount: 5 } }, 'You will pay 2☆ extra.'],
    [
      'PAYMENT_TYPE_DAY_PASSES_PERSONAL',
      dayPasses(-2),
      { dayPasses: { amount: 1 } },
      'You will get 1 day pass refund.',
    ],
    ['PAYMENT_TYPE_USER_BILL', bill(20), { money: { grossAmount: 20, currencyCode: 'EUR' } }, undefined],
    [
      'PAYMENT_TYPE_USER_BILL',
      bill(20),
      { money: { grossAmount: 12.5, currencyCode: 'EUR' } },
      'You will get €7.50 refund.',
    ],
    [
      'PAYMENT_TYPE_CREDITS_COMPANY',
      credits(-3),
      { money: { grossAmount: 5, currencyCode: 'EUR' } },
      undefined,
    ],
    ['PAYMENT_TYPE_STRIPE', money(20), { money: { grossAmount: 30, currencyCode: 'EUR' } }, undefined],
  ] as const)('%s %j, now %j: %s', (paymentType, paid, price, preview) => {
    const booking = { paymentType, ...paid } as Booking;
    expect(getPricePreview({ booking, intl, price })).toBe(preview);
  });
});
