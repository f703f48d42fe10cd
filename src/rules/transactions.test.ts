import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { createAppIntl } from './intl.ts';
import type { TransactionMoney } from './records/transactions.ts';
import {
  getPaymentCategoryTranslated,
  getSettlementText,
  getTransactionMoneyStatusTranslation,
  getTransactionMoneyStatusTranslationNew,
  getTransactionMoneyTypeTranslation,
  transactionMoneyStatusIsDisputedNew,
  transactionMoneyStatusIsPendingNew,
} from './transactions.ts';

const intl = createAppIntl({ locale: 'en' });

beforeEach(() => {
  vi.spyOn(console, 'warn').mockReturnValue();
});
afterEach(() => vi.restoreAllMocks());

test('each generation of records has its own status values', () => {
  expect(getTransactionMoneyStatusTranslation({ intl, status: 'APPROVED' })).toBe('Paid');
  expect(getTransactionMoneyStatusTranslationNew({ intl, status: 'succeeded' })).toBe('Paid');
  expect(console.warn).not.toHaveBeenCalled();
  expect(getTransactionMoneyStatusTranslation({ intl, status: 'approved' })).toBeUndefined();
  expect(getTransactionMoneyStatusTranslationNew({ intl, status: 'APPROVED' })).toBeUndefined();
  expect(console.warn).toHaveBeenCalledTimes(2);
});

test('a disputed payment that succeeded is not pending', () => {
  const payment = { status: 'succeeded', dispute: {} } as const;
  expect(transactionMoneyStatusIsDisputedNew(payment)).toBe(true);
  expect(transactionMoneyStatusIsPendingNew(payment)).toBe(false);
  expect(transactionMoneyStatusIsDisputedNew({ dispute: null })).toBe(false);
});

test.each([
  ['APPROVED', { refunds: [] }, 'Paid'],
  ['processing', { refunds: null }, 'Processing'],
  ['APPROVED', { refunds: [{ amount: 10.1 }, { amount: 20.2 }] }, 'Refunded'],
  ['succeeded', { refunds: [{ amount: 10.1 }] }, 'Partially refunded'],
  ['APPROVED', { refunds: [{ amount: 30.3 }], dispute: {} }, 'Disputed'],
  ['SETTLED', {}, undefined],
])('a payment of 30.30 that is %s, with %j, reads %j', (status, after, text) => {
  expect(getSettlementText({ amount: 30.3, intl, status, ...after })).toBe(text);
});

test('an unsupported payment category says so', () => {
  const getText = (paymentCategory: string) => getPaymentCategoryTranslated({ intl, paymentCategory });
  expect(getText('external')).toBe('External');
  expect(getText('credits')).toBe('Type of payment not supported');
});

const credits = 'TRANSACTION_MONEY_TYPE_CREDITS_PURCHASE_CARD';
const plan = 'TRANSACTION_MONEY_TYPE_PLAN_PURCHASE_CARD';
const ticket = 'TRANSACTION_MONEY_TYPE_EVENT_USER_CARD';
const order = 'TRANSACTION_MONEY_TYPE_SERVICE_APPLICATION_CARD';
const coffee = { title: 'Coffee' };

test.each<[type: string, object, title: string]>([
  ['BOOKING_PAYMENT_CARD', { booking: { resource: { title: 'Desk 4' } } }, 'Desk 4 booking'],
  ['TRANSACTION_MONEY_TYPE_DESK_BOOKING_CARD', {}, 'Booking'],
  ['INVOICE_PAYMENT_CARD', { invoice: { title: '2025-7' } }, 'Invoice 2025-7'],
  ['INVOICE_PAYMENT_CARD', {}, 'Transaction'],
  [credits, { creditOption: { amount: 12.5 } }, 'Credits (12.5☆)'],
  [credits, { creditOption: null }, 'Transaction'],
  [plan, { plan: { title: 'Flex' } }, 'Flex subscription'],
  [plan, {}, 'Subscription'],
  [ticket, { eventUser: { event: { title: 'Yoga' } } }, 'Yoga ticket'],
  [ticket, { eventUser: { event: { title: '' } } }, 'Tickets'],
  [order, { order: { product: coffee, productOption: { title: 'Large' } } }, 'Coffee (Large)'],
  [order, { order: { product: coffee, productOption: { title: '' } } }, 'Coffee'],
  [order, { order: null }, 'Product'],
  ['custom', { customItem: { description: '' } }, ''],
  ['custom', {}, 'Transaction'],
  ['BARTER', {}, 'Transaction'],
])('%s with %j is titled %j', (type, records, title) => {
  const transaction = { type, ...records } as TransactionMoney;
  expect(getTransactionMoneyTypeTranslation({ intl, transaction })).toBe(title);
});
