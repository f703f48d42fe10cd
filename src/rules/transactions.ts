import { enumText } from './enum-text.ts';
import type { AppIntl, Message } from './intl.ts';
import { formatCredits, isSameAmount } from './prices.ts';
import type {
  Dispute,
  Payment,
  PaymentStatus,
  Transaction,
  TransactionMoneyStatus,
} from './records/payments.ts';
import type { TransactionMoney } from './records/transactions.ts';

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
}): string {
  return (
    getCategoryText(intl, paymentCategory) ??
    intl.formatMessage({
      id: 'utils-transactions-money-transaction-payment-type-unsupported',
      defaultMessage: 'Type of payment not supported',
    })
  );
}

export function transactionMoneyStatusIsPending(
  transaction: Pick<Transaction, 'money'> | null | undefined,
): boolean {
  const status = transaction?.money?.status;
  return status === 'PENDING' || status === 'PROCESSING';
}

export function transactionMoneyStatusIsPendingNew(
  payment: Pick<Payment, 'status'> | null | undefined,
): boolean {
  return payment?.status === 'pending' || payment?.status === 'processing';
}

export function transactionMoneyStatusIsDisputed(
  transaction: Pick<Transaction, 'money'> | null | undefined,
): boolean {
  return Boolean(transaction?.money?.dispute);
}

export function transactionMoneyStatusIsDisputedNew(
  payment: Pick<Payment, 'dispute'> | null | undefined,
): boolean {
  return Boolean(payment?.dispute);
}

export function getTransactionMethod(
  intl: AppIntl,
  { paymentCategory, paymentMethodLabel }: Pick<TransactionMoney, 'paymentCategory' | 'paymentMethodLabel'>,
): string {
  return paymentMethodLabel || getPaymentCategoryTranslated({ intl, paymentCategory });
}

export function getSettlementText({
  amount,
  dispute,
  intl,
  refunds,
  status,
}: {
  amount: number;
  dispute?: Dispute | null;
  intl: AppIntl;
  refunds?: { amount: number }[] | null;
  status: string | null | undefined;
}): string | undefined {
  if (dispute) return intl.formatMessage({ id: 'X1pwhF', defaultMessage: 'Disputed' });
  if (!refunds?.length) return getAnyStatusText(intl, status);
  const refunded = refunds.reduce((sum, refund) => sum + refund.amount, 0);
  return isSameAmount(refunded, amount)
    ? intl.formatMessage({ id: 'Gs86nL', defaultMessage: 'Refunded' })
    : intl.formatMessage({ id: 'XvZCaw', defaultMessage: 'Partially refunded' });
}

type PurchaseTitles = Pick<
  TransactionMoney,
  'type' | 'booking' | 'creditOption' | 'customItem' | 'eventUser' | 'invoice' | 'order' | 'plan'
>;

export function getTransactionMoneyTypeTranslation({
  intl,
  transaction,
}: {
  intl: AppIntl;
  transaction: PurchaseTitles | null | undefined;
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

const moneyStatusTexts: Record<TransactionMoneyStatus, Message> = {
  APPROVED: paid,
  CANCELED: canceled,
  FAILED: failed,
  PENDING: pending,
  PROCESSING: processing,
};

const paymentStatusTexts: Record<PaymentStatus, Message> = {
  succeeded: paid,
  canceled,
  failed,
  pending,
  processing,
};

const getMoneyStatusText = enumText('getTransactionMoneyStatusTranslation', moneyStatusTexts);
const getPaymentStatusText = enumText('getTransactionMoneyStatusTranslationNew', paymentStatusTexts);
const getAnyStatusText = enumText('getSettlementText', { ...moneyStatusTexts, ...paymentStatusTexts });

const getCategoryText = enumText('getPaymentCategoryTranslated', {
  external: { id: 'QG6+rR', defaultMessage: 'External' },
  paymentGateway: { id: 'xUJLRh', defaultMessage: 'Payment gateway' },
});
