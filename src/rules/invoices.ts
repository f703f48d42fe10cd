import { formatDateTimeRange, getDateConfig, getDateTimeConfig } from './date-texts.ts';
import { enumText } from './enum-text.ts';
import type { AppIntl, Message } from './intl.ts';
import { getUserFullNameOrDeleted } from './names.ts';
import { formatCredits, formatMoney } from './prices.ts';
import type { Bill, BillItem, InvoiceStatus } from './records/invoices.ts';
import type { Membership } from './records/memberships.ts';
import {
  getSettlementText,
  getTransactionMoneyStatusTranslation,
  transactionMoneyStatusIsDisputed,
  transactionMoneyStatusIsPending,
} from './transactions.ts';

export const INVOICES_STATUS_DRAFT = 'draft';
export const INVOICES_STATUS_ISSUED = 'issued';
export const INVOICES_STATUS_PAID = 'paid';
export const INVOICES_STATUS_VOIDED = 'voided';

export const BILL_ITEM_TYPE_CREDITS = 'BILL_ITEM_TYPE_CREDITS';
export const BILL_ITEM_TYPE_CUSTOM = 'BILL_ITEM_TYPE_CUSTOM';
export const BILL_ITEM_TYPE_DESK_BOOKING = 'BILL_ITEM_TYPE_DESK_BOOKING';
export const BILL_ITEM_TYPE_ROOM_BOOKING = 'BOOKING_PAYMENT_INVOICE';
export const BILL_ITEM_TYPE_EVENT_USER = 'BILL_ITEM_TYPE_EVENT_USER';
export const BILL_ITEM_TYPE_PLAN = 'BILL_ITEM_TYPE_PLAN';
export const BILL_ITEM_TYPE_SERVICE_APPLICATION = 'BILL_ITEM_TYPE_SERVICE_APPLICATION';

/** "€12.00 (£10.20)": the amount in the invoice's currency, and in the location's. */
export function formatTwoCurrencies({
  altAmount,
  altCurrencyCode,
  amount,
  currencyCode,
  intl,
}: Pick<Bill, 'altAmount' | 'altCurrencyCode' | 'amount' | 'currencyCode'> & { intl: AppIntl }): string {
  const text = formatMoney(intl, amount, currencyCode);
  if (!altCurrencyCode || altAmount == null) return text;
  return [formatMoney(intl, altAmount, altCurrencyCode), text && `(${text})`].filter(Boolean).join(' ');
}

export function formatItemAmount(
  intl: AppIntl,
  { altCurrencyCode, altGrossAmount, currencyCode, grossAmount }: BillItem,
): string {
  return formatTwoCurrencies({
    intl,
    altCurrencyCode,
    currencyCode,
    altAmount: altGrossAmount,
    amount: grossAmount,
  });
}

export function isInvoiceVisible(
  { companyRef, membershipRef }: Pick<Bill, 'companyRef' | 'membershipRef'>,
  membership: Pick<Membership, 'id' | 'companyRef' | 'companyPermission'>,
): boolean {
  const isManager = membership.companyPermission === 'USER_TEAM_ADMIN';
  if (companyRef && (companyRef !== membership.companyRef || !isManager)) return false;
  return !membershipRef || membershipRef === membership.id;
}

export function isInvoiceUnpaid({
  finalizeDate,
  transaction,
  voidDate,
}: Pick<Bill, 'finalizeDate' | 'transaction' | 'voidDate'>): boolean {
  return Boolean(finalizeDate) && !voidDate && !transaction;
}

const statusTexts: Record<InvoiceStatus, Message> = {
  draft: { id: 'W6nwjo', defaultMessage: 'Draft' },
  issued: { id: '6uMqL1', defaultMessage: 'Unpaid' },
  paid: { id: 'u/vOPu', defaultMessage: 'Paid' },
  voided: { id: 'DqBuv6', defaultMessage: 'Voided' },
};

export const getInvoiceTransactionStatusTranslated = enumText(
  'getInvoiceTransactionStatusTranslated',
  statusTexts,
);

export function getInvoiceStatusDetailedTranslated(intl: AppIntl, invoice: Bill): string {
  const { amount, currencyCode, status, transaction } = invoice;
  const { dispute, status: moneyStatus } = transaction?.money ?? {};
  const total = formatTwoCurrencies({ ...invoice, intl });
  if (status === INVOICES_STATUS_DRAFT) {
    return `${getInvoiceTransactionStatusTranslated(intl, status)} ${formatMoney(intl, amount, currencyCode)}`;
  }
  if (status === INVOICES_STATUS_ISSUED && transactionMoneyStatusIsPending(transaction)) {
    return `${getTransactionMoneyStatusTranslation({ intl, status: moneyStatus })} ${total}`;
  }
  const refunds = transaction?.refunds ?? [];
  const isDisputed = transactionMoneyStatusIsDisputed(transaction);
  if (status !== INVOICES_STATUS_PAID || (!isDisputed && refunds.length === 0)) {
    return `${getInvoiceTransactionStatusTranslated(intl, status) ?? ''} ${total}`;
  }
  // The money may have been taken in another currency than the location's.
  const paid = transaction?.money ?? invoice;
  const settlement = getSettlementText({ amount: paid.amount, dispute, intl, refunds, status: moneyStatus });
  if (isDisputed) return `${settlement} ${total}`;
  const refunded = refunds.reduce((sum, refund) => sum + refund.amount, 0);
  return `${settlement} ${formatMoney(intl, refunded, paid.currencyCode)}`;
}

type ItemArguments = { billItem: BillItem; intl: AppIntl };

export function getInvoiceItemTypeTranslated({ billItem, intl }: ItemArguments): string {
  const { booking, creditOption, custom, eventUser, order, plan, type } = billItem;
  switch (type) {
    case BILL_ITEM_TYPE_CREDITS: {
      const credits = intl.formatMessage({ id: 'wB/wXs', defaultMessage: 'Credits' });
      return creditOption ? `${credits} (${formatCredits(creditOption.amount)})` : credits;
    }
    case BILL_ITEM_TYPE_CUSTOM:
      return custom?.title ?? '';
    case BILL_ITEM_TYPE_DESK_BOOKING:
    case BILL_ITEM_TYPE_ROOM_BOOKING:
      return getBookingLabel(intl, booking);
    case BILL_ITEM_TYPE_EVENT_USER: {
      const event = eventUser?.event?.title ?? '';
      if (!eventUser?.userOwner) {
        return intl.formatMessage({ id: 'ejjnn+', defaultMessage: '{event} ticket' }, { event });
      }
      return intl.formatMessage(
        { id: 'l8TpJj', defaultMessage: '{event} ticket for {user}' },
        { event, user: getUserFullNameOrDeleted({ intl, user: eventUser.userOwner }) },
      );
    }
    case BILL_ITEM_TYPE_PLAN:
      return plan?.title || intl.formatMessage({ id: 'fz0z4c', defaultMessage: 'Plan' });
    case BILL_ITEM_TYPE_SERVICE_APPLICATION: {
      const product = order?.product?.title ?? '';
      const option = order?.productOption?.title;
      return option ? `${product} (${option})` : product;
    }
    default:
      return intl.formatMessage({ id: 'utils-bill-item-type-default', defaultMessage: 'Other' });
  }
}

function getBookingLabel(intl: AppIntl, booking: BillItem['booking']): string {
  const { resource, userOwner } = booking ?? {};
  const user = userOwner && getUserFullNameOrDeleted({ intl, user: userOwner });
  const resourceTitle = resource?.title ?? '';
  if (resource && user) {
    return intl.formatMessage(
      { id: '6uOlwg', defaultMessage: '{resourceTitle} booking of {user}' },
      { resourceTitle, user },
    );
  }
  if (resource) {
    return intl.formatMessage({ id: 'Hy9ZNI', defaultMessage: '{resourceTitle} booking' }, { resourceTitle });
  }
  return user
    ? intl.formatMessage({ id: 'QkSIgr', defaultMessage: 'Booking of {user}' }, { user })
    : intl.formatMessage({ id: 'hXfCth', defaultMessage: 'Booking' });
}

export function getInvoiceItemTypeDetailedTranslated({
  billItem,
  intl,
  timezoneId,
}: ItemArguments & {
  timezoneId?: string;
}): string {
  const { booking, plan, type } = billItem;
  const label = getInvoiceItemTypeTranslated({ billItem, intl });
  const isBooking = type === BILL_ITEM_TYPE_DESK_BOOKING || type === BILL_ITEM_TYPE_ROOM_BOOKING;
  if (isBooking && booking?.startDate && booking.endDate) {
    const options = getDateTimeConfig(booking.resource?.organization?.timezoneId ?? undefined);
    return joinTime(label, formatDateTimeRange(intl, booking.startDate, booking.endDate, options));
  }
  if (type === BILL_ITEM_TYPE_PLAN && plan) {
    return joinTime(
      label,
      formatDateTimeRange(intl, plan.startDate, plan.endDate, getDateConfig(timezoneId)),
    );
  }
  return label;
}

function joinTime(label: string, time: string): string {
  // A Latin name at the start would turn an Arabic line left to right and misplace the day.
  const mark = /[\u0600-\u06ff]/.test(time) ? '\u200f' : '';
  return `${mark}${label} ${mark}${time}`;
}
