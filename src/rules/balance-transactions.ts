import { enumValue } from './enum-text.ts';
import type { AppIntl, Message } from './intl.ts';
import { getUserFullNameOrDeleted } from './names.ts';
import type {
  TransactionCredits,
  TransactionCreditsType,
  TransactionDayPasses,
  TransactionDayPassesType,
  TransactionType,
} from './records/transactions.ts';
import { getTransactionMoneyTypeTranslation } from './transactions.ts';

export const SEPARATOR = ' ∙ ';

type BalanceTransaction = TransactionCredits | TransactionDayPasses;

type Kind = {
  isIncoming?: true;
  /** Has the title of a money payment of this type. */
  purchase?: TransactionType;
  words?: Message[];
  /** For changes by the staff: their note, if any, replaces the word. */
  staffWord?: Message;
};

const added = { id: 'utils-transactions-point-transaction-credits-added-default', defaultMessage: 'Added' };
const charged = {
  id: 'utils-transactions-point-transaction-credits-charge-default',
  defaultMessage: 'Charged',
};
const expired = { id: 'utils-transactions-point-transaction-credits-expired', defaultMessage: 'Expired' };
const subscription = { id: 'R/6nsx', defaultMessage: 'Subscription' };
const plan = { id: 'fz0z4c', defaultMessage: 'Plan' };
const canceledBooking = { id: 'w1kDld', defaultMessage: 'Canceled booking' };

const creditsKinds: Record<TransactionCreditsType, Kind> = {
  TRANSACTION_CREDITS_TYPE_BOOKING: { purchase: 'BOOKING_PAYMENT_CARD' },
  TRANSACTION_CREDITS_TYPE_DESK_BOOKING: { purchase: 'BOOKING_PAYMENT_CARD' },
  TRANSACTION_CREDITS_TYPE_BOOKING_REFUND: { isIncoming: true, words: [canceledBooking] },
  TRANSACTION_CREDITS_TYPE_DESK_BOOKING_REFUND: { isIncoming: true, words: [canceledBooking] },
  TRANSACTION_CREDITS_TYPE_CHARGE_ADMIN_EXPIRING: { staffWord: charged },
  TRANSACTION_CREDITS_TYPE_CHARGE_ADMIN_PERMANENT: { staffWord: charged },
  TRANSACTION_CREDITS_TYPE_TRANSFER_ADMIN_EXPIRING: { isIncoming: true, staffWord: added },
  TRANSACTION_CREDITS_TYPE_TRANSFER_ADMIN_PERMANENT: { isIncoming: true, staffWord: added },
  TRANSACTION_CREDITS_TYPE_EVENT_USER: {
    words: [{ id: 'rmOa8U', defaultMessage: '{eventTitle} ticket' }],
  },
  TRANSACTION_CREDITS_TYPE_EVENT_USER_REFUND: {
    isIncoming: true,
    words: [{ id: 'ibMTKH', defaultMessage: 'Canceled tickets' }],
  },
  TRANSACTION_CREDITS_TYPE_SERVICE_APPLICATION: {
    purchase: 'TRANSACTION_MONEY_TYPE_SERVICE_APPLICATION_CARD',
  },
  TRANSACTION_CREDITS_TYPE_ORDER_REFUND: {
    isIncoming: true,
    words: [{ id: 'ZiPBd3', defaultMessage: 'Canceled order' }],
  },
  TRANSACTION_CREDITS_TYPE_MONTHLY_SUBSCRIPTION_RENEWAL: { isIncoming: true, words: [added, subscription] },
  TRANSACTION_CREDITS_TYPE_MONTHLY_SUBSCRIPTION_EXPIRATION: { words: [expired, subscription] },
  TRANSACTION_CREDITS_TYPE_PURCHASE_ALLOCATION: {
    isIncoming: true,
    words: [{ id: 'QsDWer', defaultMessage: 'Purchased' }],
  },
};

const dayPassesKinds: Record<TransactionDayPassesType, Kind> = {
  TRANSACTION_DAY_PASSES_TYPE_DESK_BOOKING: { purchase: 'BOOKING_PAYMENT_CARD' },
  TRANSACTION_DAY_PASSES_TYPE_DESK_BOOKING_REFUND: { isIncoming: true, words: [canceledBooking] },
  TRANSACTION_DAY_PASSES_TYPE_CHARGE_ADMIN_EXPIRING: { staffWord: charged },
  TRANSACTION_DAY_PASSES_TYPE_TRANSFER_ADMIN_EXPIRING: { isIncoming: true, staffWord: added },
  TRANSACTION_DAY_PASSES_TYPE_MONTHLY_SUBSCRIPTION_RENEWAL: { isIncoming: true, words: [added, plan] },
  TRANSACTION_DAY_PASSES_TYPE_MONTHLY_SUBSCRIPTION_EXPIRATION: { words: [expired, plan] },
};

export const getTransactionCreditsType = makeTitle<TransactionCredits>(
  'getTransactionCreditsType',
  creditsKinds,
);

export const getTransactionDayPassesType = makeTitle<TransactionDayPasses>(
  'getTransactionDayPassesType',
  dayPassesKinds,
);

export function isTransactionIncoming({ type }: Pick<BalanceTransaction, 'type'>): boolean {
  const kinds: Record<string, Kind> = { ...creditsKinds, ...dayPassesKinds };
  return Object.hasOwn(kinds, type) && kinds[type]?.isIncoming === true;
}

export function isTransactionCredits(transaction: { type: string }): transaction is TransactionCredits {
  return Object.hasOwn(creditsKinds, transaction.type);
}

export function isTransactionDayPasses(transaction: { type: string }): transaction is TransactionDayPasses {
  return Object.hasOwn(dayPassesKinds, transaction.type);
}

function makeTitle<Transaction extends BalanceTransaction>(name: string, kinds: Record<string, Kind>) {
  const findKind = enumValue(name, kinds);
  return ({ intl, transaction }: { intl: AppIntl; transaction: Transaction }): string => {
    const {
      purchase,
      staffWord,
      words = [],
    } = findKind(transaction.type) ?? {
      words: [{ id: '1+ROfp', defaultMessage: 'Transaction' }],
    };
    if (purchase) {
      return getTransactionMoneyTypeTranslation({ intl, transaction: { ...transaction, type: purchase } });
    }
    const eventTitle = transaction.eventUser?.event?.title;
    if (!staffWord) return words.map((word) => intl.formatMessage(word, { eventTitle })).join(SEPARATOR);
    const { description, userCreatedBy } = transaction;
    const creator = userCreatedBy
      ? getUserFullNameOrDeleted({ intl, user: userCreatedBy })
      : intl.formatMessage({ id: '3wmuyF', defaultMessage: 'Administrator' });
    return [description || intl.formatMessage(staffWord), creator].join(SEPARATOR);
  };
}
