import type { AppIntl, Message } from '#/rules/intl';
import {
  formatCredits,
  formatDayPasses,
  formatMoney,
  isSameAmount,
  paymentTypeIsBill,
  paymentTypeIsCredits,
  paymentTypeIsDayPasses,
} from '#/rules/prices';
import type { Booking, NewBookingPrice } from '#/rules/records/bookings';

type Difference = { amount: number; label: string };

export function getPricePreview({
  booking: { billItem, paymentType, transaction },
  intl,
  price,
}: {
  booking: Pick<Booking, 'billItem' | 'paymentType' | 'transaction'>;
  intl: AppIntl;
  price: NewBookingPrice | undefined;
}): string | undefined {
  const { credits, dayPasses } = transaction ?? {};
  let difference: Difference | undefined;
  if (paymentTypeIsCredits(paymentType) && credits && price?.credits) {
    difference = compare(Math.abs(credits.amount), price.credits.amount, formatCredits);
  } else if (paymentTypeIsDayPasses(paymentType) && dayPasses && price?.dayPasses) {
    difference = compare(Math.abs(dayPasses.amount), price.dayPasses.amount, (amount) =>
      formatDayPasses({ dayPasses: amount, intl }),
    );
  } else if (paymentTypeIsBill(paymentType) && billItem && price?.money) {
    const { currencyCode, grossAmount } = price.money;
    difference = compare(Math.abs(billItem.grossAmount), grossAmount, (amount) =>
      formatMoney(intl, amount, currencyCode),
    );
  }
  if (!difference) return undefined;
  return intl.formatMessage(
    difference.amount > 0
      ? { id: '5Xbs8E', defaultMessage: 'You will pay {price} extra.' }
      : { id: '4/zQhc', defaultMessage: 'You will get {price} refund.' },
    { price: difference.label },
  );
}

type Change = { bookingOld: Booking; bookingUpdated: Booking; intl: AppIntl };

export function getPriceDifferenceLabel({
  bookingOld,
  bookingUpdated,
  intl,
}: Change): Difference | undefined {
  const { billItem, transaction } = bookingUpdated;
  const { credits, dayPasses, money } = transaction ?? {};
  const old = bookingOld.transaction;
  return (
    compare(bookingOld.billItem?.grossAmount, billItem?.grossAmount, (amount) =>
      formatMoney(intl, amount, billItem?.currencyCode),
    ) ??
    compare(old?.money?.amount, money?.amount, (amount) => formatMoney(intl, amount, money?.currencyCode)) ??
    compare(toSpent(old?.dayPasses), toSpent(dayPasses), (amount) =>
      formatDayPasses({ dayPasses: amount, intl }),
    ) ??
    compare(toSpent(old?.credits), toSpent(credits), formatCredits)
  );
}

/** Whether the change has charged credits or day passes that were scheduled before. */
export function isTransactionStatusChanged({ bookingOld, bookingUpdated }: Omit<Change, 'intl'>): boolean {
  const part = bookingOld.transaction?.credits ? 'credits' : 'dayPasses';
  const before = bookingOld.transaction?.[part];
  const status = bookingUpdated.transaction?.[part]?.status;
  return before != null && status === 'succeeded' && status !== before.status;
}

export function isTransactionScheduled({ booking: { transaction } }: { booking: Booking }): boolean {
  return Boolean((transaction?.credits ?? transaction?.dayPasses)?.scheduleDate);
}

export function getChangeNotice(change: Change): string {
  const { amount = 0, label } = getPriceDifferenceLabel(change) ?? {};
  const texts = notices[amount === 0 ? 'same' : amount > 0 ? 'increased' : 'reduced'];
  const text = isTransactionStatusChanged(change)
    ? texts.paid
    : isTransactionScheduled({ booking: change.bookingUpdated })
      ? texts.scheduled
      : texts.settled;
  return change.intl.formatMessage(text, {
    priceDifferenceToIncrease: label,
    priceDifferenceToPay: label,
    priceDifferenceToReduce: label,
    priceDifferenceToRefund: label,
  });
}

const changed: Message = { id: 'suite-alerts-success-booking-edit', defaultMessage: 'Booking changed.' };

const notices: Record<'same' | 'increased' | 'reduced', Record<'paid' | 'scheduled' | 'settled', Message>> = {
  same: {
    paid: { id: 'gfXuU+', defaultMessage: 'Booking changed and paid.' },
    scheduled: changed,
    settled: changed,
  },
  increased: {
    paid: {
      id: 'vRwclg',
      defaultMessage: 'Booking changed and paid. Booking price increased by {priceDifferenceToIncrease}.',
    },
    scheduled: {
      id: '7ns1lS',
      defaultMessage: 'Booking changed. Scheduled transaction increased by {priceDifferenceToIncrease}.',
    },
    settled: {
      id: 'suite-alerts-success-booking-edit-charge',
      defaultMessage: 'Booking changed. {priceDifferenceToPay} charged.',
    },
  },
  reduced: {
    paid: {
      id: 'tgy73K',
      defaultMessage: 'Booking changed and paid. Booking price reduced by {priceDifferenceToReduce}.',
    },
    scheduled: {
      id: 'zagOkU',
      defaultMessage: 'Booking changed. Scheduled transaction reduced by {priceDifferenceToReduce}.',
    },
    settled: {
      id: 'suite-alerts-success-booking-edit-refund',
      defaultMessage: 'Booking changed. {priceDifferenceToRefund} refunded.',
    },
  },
};

function compare(
  before: number | undefined,
  now: number | undefined,
  format: (amount: number) => string,
): Difference | undefined {
  if (now === undefined || isSameAmount(before ?? 0, now)) return undefined;
  const amount = now - (before ?? 0);
  return { amount, label: format(Math.abs(amount)) };
}

/** Charges to a balance are negative. */
function toSpent(part: { amount: number } | null | undefined): number | undefined {
  return part ? Math.abs(part.amount) : undefined;
}
