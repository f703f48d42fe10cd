import { enumText } from './enum-text.ts';
import type { AppIntl, Message } from './intl.ts';
import { formatCredits, type Price } from './prices.ts';

/** How far a payment is, in the older records (bookings, bills, the money history). */
export type TransactionMoneyStatus = 'APPROVED' | 'CANCELED' | 'FAILED' | 'PENDING' | 'PROCESSING';

/** The same in the newer ones (tickets, orders, credits, day passes). */
export type PaymentStatus = 'succeeded' | 'canceled' | 'failed' | 'pending' | 'processing';

export type PaymentCategory = 'free' | 'credits' | 'dayPasses' | 'invoice' | 'external' | 'paymentGateway';

/** A payment as bookings and bills carry it. */
export type Transaction = {
  money?: {
    amount: number;
    currencyCode: string;
    paymentCategory?: PaymentCategory;
    status?: TransactionMoneyStatus;
    dispute?: unknown;
  } | null;
  credits?: { amount: number; status?: PaymentStatus } | null;
  dayPasses?: { amount: number; status?: PaymentStatus } | null;
};

/** A payment as event tickets and shop orders carry it. */
export type Payment = {
  price?: Price | null;
  status?: PaymentStatus;
  /** There when the member disputes the payment with the bank. */
  dispute?: unknown;
};

export const BOOKING_PAYMENT_CARD = 'BOOKING_PAYMENT_CARD';
export const BOOKING_PAYMENT_CASH = 'BOOKING_PAYMENT_CASH';
export const INVOICE_PAYMENT_BANK_TRANSFER = 'INVOICE_PAYMENT_BANK_TRANSFER';
export const INVOICE_PAYMENT_CARD = 'INVOICE_PAYMENT_CARD';
export const TRANSACTION_MONEY_TYPE_CREDITS_PURCHASE_CARD = 'TRANSACTION_MONEY_TYPE_CREDITS_PURCHASE_CARD';
export const TRANSACTION_MONEY_TYPE_DESK_BOOKING_CARD = 'TRANSACTION_MONEY_TYPE_DESK_BOOKING_CARD';
export const TRANSACTION_MONEY_TYPE_DESK_BOOKING_EXTERNAL = 'TRANSACTION_MONEY_TYPE_DESK_BOOKING_EXTERNAL';
export const TRANSACTION_MONEY_TYPE_EVENT_USER_CARD = 'TRANSACTION_MONEY_TYPE_EVENT_USER_CARD';
export const TRANSACTION_MONEY_TYPE_PLAN_PURCHASE_CARD = 'TRANSACTION_MONEY_TYPE_PLAN_PURCHASE_CARD';
export const TRANSACTION_MONEY_TYPE_SERVICE_APPLICATION_CARD =
  'TRANSACTION_MONEY_TYPE_SERVICE_APPLICATION_CARD';

/** What a payment of the money history was for. */
export type TransactionType =
  | typeof BOOKING_PAYMENT_CARD
  | typeof BOOKING_PAYMENT_CASH
  | typeof INVOICE_PAYMENT_BANK_TRANSFER
  | typeof INVOICE_PAYMENT_CARD
  | typeof TRANSACTION_MONEY_TYPE_CREDITS_PURCHASE_CARD
  | typeof TRANSACTION_MONEY_TYPE_DESK_BOOKING_CARD
  | typeof TRANSACTION_MONEY_TYPE_DESK_BOOKING_EXTERNAL
  | typeof TRANSACTION_MONEY_TYPE_EVENT_USER_CARD
  | typeof TRANSACTION_MONEY_TYPE_PLAN_PURCHASE_CARD
  | typeof TRANSACTION_MONEY_TYPE_SERVICE_APPLICATION_CARD
  | 'custom';

type Titled = { title?: string | null } | null;

/** A payment of the money history, with the record it was for. */
export type TransactionMoney = {
  type: TransactionType;
  status?: TransactionMoneyStatus;
  paymentCategory?: PaymentCategory;
  booking?: { resource?: Titled } | null;
  invoice?: Titled;
  creditOption?: { amount: number } | null;
  plan?: Titled;
  eventUser?: { event?: Titled } | null;
  order?: { product?: Titled; productOption?: Titled } | null;
  customItem?: { description?: string | null } | null;
};

type StatusArguments = { intl: AppIntl; status: string | null | undefined };

export function getTransactionMoneyStatusTranslation({ intl, status }: StatusArguments): string | undefined {
  return getMoneyStatusText(intl, status);
}

export function getTransactionMoneyStatusTranslationNew({
  intl,
  status,
}: StatusArguments): string | undefined {
  return getPaymentStatusText(intl, status);
}

export function getPaymentCategoryTranslated({
  intl,
  paymentCategory,
}: {
  intl: AppIntl;
  paymentCategory: string | null | undefined;
}): string | undefined {
  return getCategoryText(intl, paymentCategory);
}

export function transactionMoneyStatusIsPending(transaction: OldPayment | null | undefined): boolean {
  const status = transaction?.money?.status;
  return status === 'PENDING' || status === 'PROCESSING';
}

export function transactionMoneyStatusIsPendingNew(
  payment: Pick<Payment, 'status'> | null | undefined,
): boolean {
  return payment?.status === 'pending' || payment?.status === 'processing';
}

export function transactionMoneyStatusIsDisputed(transaction: OldPayment | null | undefined): boolean {
  return Boolean(transaction?.money?.dispute);
}

export function transactionMoneyStatusIsDisputedNew(
  payment: Pick<Payment, 'dispute'> | null | undefined,
): boolean {
  return Boolean(payment?.dispute);
}

type OldPayment = { money?: { status?: string; dispute?: unknown } | null };

/** The title of a row in the money history. */
export function getTransactionMoneyTypeTranslation({
  intl,
  transaction,
}: {
  intl: AppIntl;
  transaction: TransactionMoney | null | undefined;
}): string {
  const unnamed = intl.formatMessage({ id: '1+ROfp', defaultMessage: 'Transaction' });
  if (!transaction) return unnamed;
  const { booking, creditOption, customItem, eventUser, invoice, order, plan, type } = transaction;

  switch (type) {
    case BOOKING_PAYMENT_CARD:
    case BOOKING_PAYMENT_CASH:
    case TRANSACTION_MONEY_TYPE_DESK_BOOKING_CARD:
    case TRANSACTION_MONEY_TYPE_DESK_BOOKING_EXTERNAL:
      if (!booking) return intl.formatMessage({ id: 'hXfCth', defaultMessage: 'Booking' });
      return intl.formatMessage(
        { id: 'Hy9ZNI', defaultMessage: '{resourceTitle} booking' },
        { resourceTitle: booking.resource?.title },
      );

    case INVOICE_PAYMENT_BANK_TRANSFER:
    case INVOICE_PAYMENT_CARD:
      if (!invoice) return unnamed;
      return intl.formatMessage(
        { id: 'fdtUGQ', defaultMessage: 'Invoice {title}' },
        { title: invoice.title },
      );

    case TRANSACTION_MONEY_TYPE_CREDITS_PURCHASE_CARD:
      if (!creditOption) return unnamed;
      return intl.formatMessage(
        { id: 'YMO1Wq', defaultMessage: 'Credits ({amount})' },
        { amount: formatCredits(creditOption.amount) },
      );

    case TRANSACTION_MONEY_TYPE_PLAN_PURCHASE_CARD:
      if (!plan) return intl.formatMessage({ id: 'R/6nsx', defaultMessage: 'Subscription' });
      return intl.formatMessage(
        { id: 'dDfoej', defaultMessage: '{planTitle} subscription' },
        { planTitle: plan.title },
      );

    case TRANSACTION_MONEY_TYPE_EVENT_USER_CARD: {
      const eventTitle = eventUser?.event?.title;
      if (!eventTitle) return intl.formatMessage({ id: 'wbjZNA', defaultMessage: 'Tickets' });
      return intl.formatMessage({ id: 'rmOa8U', defaultMessage: '{eventTitle} ticket' }, { eventTitle });
    }

    case TRANSACTION_MONEY_TYPE_SERVICE_APPLICATION_CARD: {
      const productTitle = order?.product?.title;
      const optionTitle = order?.productOption?.title;
      if (!productTitle) return intl.formatMessage({ id: 'x/ZVlU', defaultMessage: 'Product' });
      return optionTitle ? `${productTitle} (${optionTitle})` : productTitle;
    }

    case 'custom':
      return customItem?.description ?? unnamed;

    default:
      console.warn(
        'A `getTransactionMoneyTypeTranslation` method received an unexpected `case` value:',
        type satisfies never,
      );
      return unnamed;
  }
}

const paid: Message = { id: 'utils-transaction-status-paid', defaultMessage: 'Paid' };
const canceled: Message = { id: 'utils-transaction-status-canceled', defaultMessage: 'Canceled' };
const failed: Message = { id: 'utils-transaction-status-failed', defaultMessage: 'Failed' };
const pending: Message = { id: 'utils-transaction-status-pending', defaultMessage: 'Pending' };
const processing: Message = { id: '1Ia8qN', defaultMessage: 'Processing' };

const getMoneyStatusText = enumText('getTransactionMoneyStatusTranslation', {
  APPROVED: paid,
  CANCELED: canceled,
  FAILED: failed,
  PENDING: pending,
  PROCESSING: processing,
} satisfies Record<TransactionMoneyStatus, Message>);

const getPaymentStatusText = enumText('getTransactionMoneyStatusTranslationNew', {
  succeeded: paid,
  canceled,
  failed,
  pending,
  processing,
} satisfies Record<PaymentStatus, Message>);

const getCategoryText = enumText(
  'getPaymentCategoryTranslated',
  {
    external: { id: 'QG6+rR', defaultMessage: 'External' },
    paymentGateway: { id: 'xUJLRh', defaultMessage: 'Payment gateway' },
  },
  {
    id: 'utils-transactions-money-transaction-payment-type-unsupported',
    defaultMessage: 'Type of payment not supported',
  },
);
