import { expect, test, vi } from 'vitest';

import {
  getBookingRefundThresholdDescription,
  getNewRefundNotices,
  getNewRefundText,
  getRefundNotices,
  getRefundText,
} from './cancellations.ts';
import { createAppIntl } from './intl.ts';
import type { Booking, BookingRefund } from './records/bookings.ts';
import type { Payment } from './records/payments.ts';

const intl = createAppIntl({ locale: 'en' });

const irreversible = 'This action is irreversible.';
const maybe = 'You may be eligible for a refund.';
const kept = 'The payment will not be refunded.';

const paid = { amount: -2, status: 'succeeded' };
const pending = { amount: -2, status: 'pending' };
const pendingOne = { amount: -1, status: 'pending' };

test.each<[paid: object, text: string | undefined]>([
  [{ billItem: { refundable: true }, transaction: { money: { amount: 0 } } }, maybe],
  [{ billItem: {}, transaction: { refundable: true, money: { amount: 5 } } }, kept],
  [{ transaction: null }, undefined],
  [{ transaction: { refundable: true } }, undefined],
  [{ transaction: { refundable: true, money: { amount: 0 } } }, irreversible],
  [{ transaction: { refundable: true, money: { amount: 5 } } }, maybe],
  [{ transaction: { money: { amount: 5 } } }, kept],
  [{ transaction: { refundable: true, credits: { ...paid, amount: 0 } } }, irreversible],
  [{ transaction: { refundable: true, credits: paid } }, maybe],
  [{ transaction: { credits: paid } }, 'No credits will be refunded.'],
  [
    { transaction: { refundable: true, credits: pending } },
    'If you cancel now, no credits will be charged for it.',
  ],
  [
    { transaction: { credits: pending } },
    'It is not eligible for a refund. Credits will still be charged when your subscription renews.',
  ],
  [{ transaction: { refundable: true, dayPasses: paid } }, maybe],
  [{ transaction: { dayPasses: paid } }, 'No day passes will be refunded.'],
  [
    { transaction: { refundable: true, dayPasses: pending } },
    'If you cancel now, no day passes will be charged for it.',
  ],
  [
    { transaction: { dayPasses: pendingOne } },
    'It is not eligible for a refund. The day pass will still be charged when your subscription renews.',
  ],
  [
    { transaction: { dayPasses: pending } },
    'It is not eligible for a refund. The day passes will still be charged when your subscription renews.',
  ],
])('canceling a booking with %j: %s', (records, text) => {
  expect(getRefundText({ intl, ...(records as Pick<Booking, 'billItem' | 'transaction'>) })).toBe(text);
});

const money = (grossAmount: number) => ({ type: 'money', money: { grossAmount, currencyCode: 'EUR' } });
const credits = { type: 'credits', credits: { expiringAmount: -1, permanentAmount: -0.5 } };
const noCredits = { type: 'credits', credits: { expiringAmount: -1, permanentAmount: 1 } };

test.each<[payment: object | undefined, text: string | undefined]>([
  [undefined, undefined],
  [{ price: { type: 'dayPasses', dayPasses: { totalAmount: -1 } }, refundable: true }, undefined],
  [{ price: noCredits, refundable: true }, irreversible],
  [{ price: credits, refundable: true }, maybe],
  [{ price: credits }, 'No credits will be refunded.'],
  [{ price: money(0), refundable: true }, irreversible],
  [{ price: money(0), refundable: true, method: { type: 'invoice' } }, maybe],
  [{ price: money(5), refundable: true }, maybe],
  [{ price: money(5) }, kept],
])('canceling a ticket or order paid by %j: %s', (payment, text) => {
  expect(getNewRefundText({ intl, payment: payment as Payment })).toBe(text);
});

test.each<[BookingRefund | undefined, string[]]>([
  [{ credits: 2.5, money: 10, currencyCode: 'EUR' }, ['2.5☆ successfully refunded.']],
  [
    { credits: 0, money: 10, currencyCode: 'EUR', dayPasses: 1 },
    ['€10.00 refund initiated.', '1 day pass successfully refunded.'],
  ],
  [{ dayPasses: 2 }, ['2 day passes successfully refunded.']],
  [{ credits: 0, money: 0, dayPasses: 0 }, []],
  [undefined, []],
])('notices for a canceled booking that refunded %j', (refund, notices) => {
  expect(getRefundNotices({ intl, refund })).toEqual(notices);
});

test('a canceled ticket shows only its latest refund', () => {
  const refunds = { money: [3, 10].map((grossAmount) => ({ grossAmount, currencyCode: 'EUR' })) };
  const tell = (payment: Partial<Payment>) => getNewRefundNotices({ intl, payment });
  expect(tell({ refunds, refund: { dayPasses: 0 } })).toEqual(['€10.00 refund initiated.']);
  expect(tell({ refunds, refund: { credits: { amountTotal: 4 } } })).toEqual(['4☆ successfully refunded.']);
  expect(tell({ refunds: { money: [] } })).toEqual([]);
});

test('the text for an unknown threshold leaves out the duration', () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  expect(getBookingRefundThresholdDescription({ intl, refundThreshold: undefined })).toBe(
    'If you cancel this booking up until  before it starts, you may receive a refund.',
  );
  warn.mockRestore();
});
