import { formatDateTimeRelative, formatTimeRelativeOrDate, getRelativeInterval } from './date-texts.ts';
import { isIntervalNow, type Instant } from './dates.ts';
import type { AppIntl } from './intl.ts';
import { getOrderStatusTranslated } from './orders.ts';
import type { Booking } from './records/bookings.ts';
import type { EventTicket } from './records/events.ts';
import type { ShopOrder } from './records/shop.ts';
import {
  transactionMoneyStatusIsDisputed,
  transactionMoneyStatusIsDisputedNew,
  transactionMoneyStatusIsPending,
  transactionMoneyStatusIsPendingNew,
} from './transactions.ts';

export type Status = {
  line3Text: string;
  /** True for disputes, too. */
  isCanceled: boolean;
  isNow: boolean;
  isPaymentPending: boolean;
};

export function getBookingStatus(
  {
    deleteDate,
    endDate,
    resource,
    startDate,
    transaction,
  }: Pick<Booking, 'deleteDate' | 'endDate' | 'resource' | 'startDate' | 'transaction'>,
  intl: AppIntl,
  now: Instant,
): Status {
  const timezoneId = resource?.organization?.timezoneId;
  return getStatus({
    intl,
    deleteDate,
    isDisputed: transactionMoneyStatusIsDisputed(transaction),
    isPaymentPending: transactionMoneyStatusIsPending(transaction),
    isNow: isIntervalNow(startDate, endDate, now),
    getTime: () => getRelativeInterval({ startDate, endDate, intl, timezoneId }, now),
  });
}

export function getTicketStatus(
  { deleteDate, event, payment }: Pick<EventTicket, 'deleteDate' | 'event' | 'payment'>,
  intl: AppIntl,
  now: Instant,
): Status {
  const { startDate = '', location } = event ?? {};
  const endDate = event?.endDate ?? startDate;
  return getStatus({
    intl,
    deleteDate,
    isDisputed: transactionMoneyStatusIsDisputedNew(payment),
    isPaymentPending: transactionMoneyStatusIsPendingNew(payment),
    isNow: isIntervalNow(startDate, endDate, now),
    getTime: () =>
      new Date(endDate) < new Date(now)
        ? formatDateTimeRelative(intl, endDate, {}, now)
        : getRelativeInterval({ startDate, endDate, intl, timezoneId: location?.timezoneId }, now),
  });
}

export function getOrderStatus(
  {
    createDate,
    deleteDate,
    payment,
    status,
  }: Pick<ShopOrder, 'createDate' | 'deleteDate' | 'payment' | 'status'>,
  intl: AppIntl,
  now: Instant,
): Pick<Status, 'line3Text' | 'isCanceled'> {
  return getStatus({
    intl,
    deleteDate,
    isDisputed: transactionMoneyStatusIsDisputedNew(payment),
    isPaymentPending: transactionMoneyStatusIsPendingNew(payment),
    isNow: false,
    getTime: () =>
      [formatTimeRelativeOrDate(intl, createDate, now), status && getOrderStatusTranslated(intl, status)]
        .filter(Boolean)
        .join(' • '),
  });
}

function getStatus({
  intl,
  deleteDate,
  isDisputed,
  isPaymentPending,
  isNow,
  getTime,
}: {
  intl: AppIntl;
  deleteDate: string | null | undefined;
  isDisputed: boolean;
  isPaymentPending: boolean;
  isNow: boolean;
  getTime: () => string;
}): Status {
  const getText = () => {
    if (deleteDate) return intl.formatMessage({ id: 'PFtMy9', defaultMessage: 'Canceled' });
    if (isDisputed) return intl.formatMessage({ id: 'X1pwhF', defaultMessage: 'Disputed' });
    if (isPaymentPending) return intl.formatMessage({ id: 'LX6weZ', defaultMessage: 'Pending payment' });
    return getTime();
  };
  return { line3Text: getText(), isCanceled: Boolean(deleteDate) || isDisputed, isNow, isPaymentPending };
}
