import type { TransactionCredits, TransactionDayPasses } from '../../src/rules/records/transactions.ts';
import { MAIN_COMPANY_ID } from './companies.ts';
import type { Days } from './days.ts';

/** Changes of balances that are neither payments nor their refunds: those come from charges. */
export type StoredTransaction = (TransactionCredits | TransactionDayPasses) & {
  ownerRef: string;
};

export function createTransactions(days: Days): StoredTransaction[] {
  return OWNERS.flatMap((ownerRef) =>
    DRAFTS.map(([type, amount, daysAgo, more], index) => ({
      id: `transaction-${ownerRef}-${index + 1}`,
      ownerRef,
      type,
      amount,
      date: days.daysAgo(daysAgo),
      status: 'succeeded',
      ...more,
    })),
  );
}

const OWNERS = ['membership-nora-london', MAIN_COMPANY_ID];

const tomasz = { id: 'user-tomasz', name: 'Tomasz', surname: 'Zieliński' };

const DRAFTS: [
  type: StoredTransaction['type'],
  amount: number,
  daysAgo: number,
  more?: Partial<StoredTransaction>,
][] = [
  [
    'TRANSACTION_CREDITS_TYPE_TRANSFER_ADMIN_PERMANENT',
    5,
    0.1,
    { description: 'For the flooded desk', userCreatedBy: tomasz },
  ],
  ['TRANSACTION_CREDITS_TYPE_CHARGE_ADMIN_EXPIRING', -2.5, 0.2, { userCreatedBy: tomasz }],
  ['TRANSACTION_CREDITS_TYPE_PURCHASE_ALLOCATION', 20, 0.4, { status: 'failed' }],
  ['TRANSACTION_CREDITS_TYPE_MONTHLY_SUBSCRIPTION_RENEWAL', 10, 12],
  ['TRANSACTION_CREDITS_TYPE_MONTHLY_SUBSCRIPTION_EXPIRATION', -3, 12.1],
  ['TRANSACTION_DAY_PASSES_TYPE_TRANSFER_ADMIN_EXPIRING', 2, 0.3, { userCreatedBy: tomasz }],
  ['TRANSACTION_DAY_PASSES_TYPE_MONTHLY_SUBSCRIPTION_RENEWAL', 4, 12],
  ['TRANSACTION_DAY_PASSES_TYPE_MONTHLY_SUBSCRIPTION_EXPIRATION', -1, 12.1],
];
