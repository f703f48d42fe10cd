import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { createAppIntl } from './intl.ts';
import {
  getPaymentCategoryTranslated,
  getTransactionMoneyStatusTranslation,
  getTransactionMoneyStatusTranslationNew,
  getTransactionMoneyTypeTranslation,
  transactionMoneyStatusIsDisputedNew,
  transactionMoneyStatusIsPendingNew,
  type TransactionMoney,
} from './transactions.ts';

const intl = createAppIntl({ locale: 'en' });

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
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

test('a payment category without a text says so', () => {
  expect(getPaymentCategoryTranslated({ intl, paymentCategory: 'external' })).toBe('External');
  expect(getPaymentCategoryTranslated({ intl, paymentCategory: 'credits' })).toBe('Type of payment not supported');
});

test.each<[Omit<TransactionMoney, 'type'> & { type: string }, string]>([
  [{ type: 'BOOKING_PAYMENT_CARD', booking: { resource: { title: 'Desk 4' } } }, 'Desk 4 booking'],
  [{ type: 'TRANSACTION_MONEY_TYPE_DESK_BOOKING_CARD' }, 'Booking'],
  [{ type: 'INVOICE_PAYMENT_CARD', invoice: { title: '2025-7' } }, 'Invoice 2025-7'],
  [{ type: 'INVOICE_PAYMENT_CARD' }, 'Transaction'],
  [{ type: 'TRANSACTION_MONEY_TYPE_CREDITS_PURCHASE_CARD', creditOption: { amount: 12.5 } }, 'Credits (12.5☆)'],
  [{ type: 'TRANSACTION_MONEY_TYPE_CREDITS_PURCHASE_CARD', creditOption: null }, 'Transaction'],
  [{ type: 'TRANSACTION_MONEY_TYPE_PLAN_PURCHASE_CARD', plan: { title: 'Flex' } }, 'Flex subscription'],
  [{ type: 'TRANSACTION_MONEY_TYPE_PLAN_PURCHASE_CARD' }, 'Subscription'],
  [{ type: 'TRANSACTION_MONEY_TYPE_EVENT_USER_CARD', eventUser: { event: { title: 'Yoga' } } }, 'Yoga ticket'],
  [{ type: 'TRANSACTION_MONEY_TYPE_EVENT_USER_CARD', eventUser: { event: { title: '' } } }, 'Tickets'],
  [
    {
      type: 'TRANSACTION_MONEY_TYPE_SERVICE_APPLICATION_CARD',
      order: { product: { title: 'Coffee' }, productOption: { title: 'Large' } },
    },
    'Coffee (Large)',
  ],
  [
    {
      type: 'TRANSACTION_MONEY_TYPE_SERVICE_APPLICATION_CARD',
      order: { product: { title: 'Coffee' }, productOption: { title: '' } },
    },
    'Coffee',
  ],
  [{ type: 'TRANSACTION_MONEY_TYPE_SERVICE_APPLICATION_CARD', order: null }, 'Product'],
  [{ type: 'custom', customItem: { description: '' } }, ''],
  [{ type: 'custom' }, 'Transaction'],
  [{ type: 'BARTER' }, 'Transaction'],
])('%j is titled %j', (transaction, title) => {
  expect(getTransactionMoneyTypeTranslation({ intl, transaction: transaction as TransactionMoney })).toBe(title);
});
