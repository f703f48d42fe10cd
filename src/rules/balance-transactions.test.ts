import { afterEach, expect, test, vi } from 'vitest';

import {
  getTransactionCreditsType,
  getTransactionDayPassesType,
  isTransactionIncoming,
} from './balance-transactions.ts';
import { createAppIntl } from './intl.ts';
import type { TransactionCredits, TransactionDayPasses } from './records/transactions.ts';

const intl = createAppIntl({ locale: 'en' });

afterEach(() => vi.restoreAllMocks());

const booking = { resource: { title: 'Desk 4' } };
const userCreatedBy = { id: '1', name: 'Ada', surname: 'Wren' };

test.each<[type: string, fields: object, title: string, isIncoming: boolean]>([
  ['CREDITS_TYPE_DESK_BOOKING', { booking }, 'Desk 4 booking', false],
  ['CREDITS_TYPE_EVENT_USER', { eventUser: { event: { title: 'Yoga' } } }, 'Yoga ticket', false],
  ['CREDITS_TYPE_EVENT_USER', {}, ' ticket', false],
  ['CREDITS_TYPE_BOOKING_REFUND', { booking }, 'Canceled booking', true],
  ['CREDITS_TYPE_TRANSFER_ADMIN_EXPIRING', { description: '', userCreatedBy }, 'Added ∙ Ada Wren', true],
  ['CREDITS_TYPE_CHARGE_ADMIN_PERMANENT', { description: 'Lost key' }, 'Lost key ∙ Administrator', false],
  ['CREDITS_TYPE_MONTHLY_SUBSCRIPTION_RENEWAL', {}, 'Added ∙ Subscription', true],
  ['DAY_PASSES_TYPE_MONTHLY_SUBSCRIPTION_RENEWAL', {}, 'Added ∙ Plan', true],
  ['DAY_PASSES_TYPE_DESK_BOOKING', {}, 'Booking', false],
  ['CREDITS_TYPE_LOTTERY', {}, 'Transaction', false],
])('%s with %j is titled %j', (name, fields, title, isIncoming) => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const transaction = { type: `TRANSACTION_${name}`, ...fields };
  const text = name.startsWith('DAY')
    ? getTransactionDayPassesType({ intl, transaction: transaction as TransactionDayPasses })
    : getTransactionCreditsType({ intl, transaction: transaction as TransactionCredits });
  expect(text).toBe(title);
  expect(isTransactionIncoming(transaction as TransactionCredits)).toBe(isIncoming);
});
