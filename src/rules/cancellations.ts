import type { AppIntl, Message } from './intl.ts';
import { pluralText, type PluralMessages } from './plurals.ts';
import { formatCredits, formatDayPasses, formatMoney } from './prices.ts';
import type { Booking, BookingRefund } from './records/bookings.ts';
import type { Payment } from './records/payments.ts';
import { refundThresholdText } from './refunds.ts';

export function getRefundText({
  billItem,
  intl,
  transaction,
}: Pick<Booking, 'billItem' | 'transaction'> & { intl: AppIntl }): string | undefined {
  if (billItem) return tell(intl, refundTexts.money.settled, billItem);
  for (const part of ['money', 'credits', 'dayPasses'] as const) {
    const paid = transaction?.[part];
    if (!paid) continue;
    if (paid.amount === 0) return intl.formatMessage(irreversible);
    const texts = refundTexts[part][paid.status === 'pending' ? 'pending' : 'settled'];
    return tell(intl, texts, transaction, paid.amount);
  }
  return undefined;
}

/** `getRefundText` for event tickets and shop orders; none if paid by day passes. */
export function getNewRefundText({
  intl,
  payment,
}: {
  intl: AppIntl;
  payment: Pick<Payment, 'method' | 'price' | 'refundable'> | null | undefined;
}): string | undefined {
  const { type, credits, money } = payment?.price ?? {};
  if (!payment || (type !== 'credits' && type !== 'money')) return undefined;
  const isFree =
    type === 'credits'
      ? (credits?.expiringAmount ?? 0) + (credits?.permanentAmount ?? 0) === 0
      : money?.grossAmount === 0 && payment.method?.type !== 'invoice';
  return isFree ? intl.formatMessage(irreversible) : tell(intl, refundTexts[type].settled, payment);
}

export function getRefundNotices({
  intl,
  refund,
}: {
  intl: AppIntl;
  refund: BookingRefund | null | undefined;
}): string[] {
  const { credits, currencyCode, dayPasses, money } = refund ?? {};
  return listNotices(intl, {
    credits: credits && credits > 0 ? credits : undefined,
    money: money && money > 0 ? formatMoney(intl, money, currencyCode) : undefined,
    dayPasses: dayPasses && dayPasses > 0 ? dayPasses : undefined,
  });
}

/** `getRefundNotices` for tickets and orders. */
export function getNewRefundNotices({
  intl,
  payment,
}: {
  intl: AppIntl;
  payment: Pick<Payment, 'refund' | 'refunds'> | null | undefined;
}): string[] {
  // Without `refund`, canceling gave nothing back: `refunds` has only earlier ones.
  if (!payment?.refund) return [];
  const money = payment.refunds?.money?.at(-1);
  return listNotices(intl, {
    credits: payment.refund.credits?.amountTotal,
    money: money && formatMoney(intl, money.grossAmount, money.currencyCode),
    dayPasses: payment.refund.dayPasses || undefined,
  });
}

/** About canceling a booking. Its namesake in `refunds` is about changing one. */
export const getBookingRefundThresholdDescription = refundThresholdText({
  noRefund: {
    id: 'uL+NXt',
    defaultMessage: 'If you cancel this booking, the payment will not be refunded.',
  },
  beforeStart: {
    id: 'cvOe43',
    defaultMessage: 'If you cancel this booking up until it starts, you may receive a refund.',
  },
  early: {
    id: '7Q7BhN',
    defaultMessage:
      'If you cancel this booking up until {duration} before it starts, you may receive a refund.',
  },
});

const irreversible: Message = { id: 'Hzg8g1', defaultMessage: 'This action is irreversible.' };
const maybe = { other: { id: 'bnOuJZ', defaultMessage: 'You may be eligible for a refund.' } };

type RefundTexts = { refundable: PluralMessages; final: PluralMessages };

const moneyTexts: RefundTexts = {
  refundable: maybe,
  final: { other: { id: 'U/PRc8', defaultMessage: 'The payment will not be refunded.' } },
};

/** Pending: charged only when the subscription renews. */
const refundTexts: Record<'money' | 'credits' | 'dayPasses', Record<'settled' | 'pending', RefundTexts>> = {
  money: { settled: moneyTexts, pending: moneyTexts },
  credits: {
    settled: {
      refundable: maybe,
      final: { other: { id: 'w3TRgw', defaultMessage: 'No credits will be refunded.' } },
    },
    pending: {
      refundable: {
        other: { id: '/A1I8X', defaultMessage: 'If you cancel now, no credits will be charged for it.' },
      },
      final: {
        other: {
          id: 'vulScH',
          defaultMessage:
            'It is not eligible for a refund. Credits will still be charged when your subscription renews.',
        },
      },
    },
  },
  dayPasses: {
    settled: {
      refundable: maybe,
      final: { other: { id: 'l9sPPo', defaultMessage: 'No day passes will be refunded.' } },
    },
    pending: {
      refundable: {
        other: { id: 'R1GeOv', defaultMessage: 'If you cancel now, no day passes will be charged for it.' },
      },
      final: {
        one: {
          id: 'U8QtJM',
          defaultMessage:
            'It is not eligible for a refund. The day pass will still be charged when your subscription renews.',
        },
        other: {
          id: 'Ot+neL',
          defaultMessage:
            'It is not eligible for a refund. The day passes will still be charged when your subscription renews.',
        },
      },
    },
  },
};

function tell(
  intl: AppIntl,
  texts: RefundTexts,
  { refundable }: { refundable?: boolean },
  amount = 0,
): string {
  return pluralText(intl, amount, refundable ? texts.refundable : texts.final);
}

function listNotices(
  intl: AppIntl,
  { credits, dayPasses, money }: { credits?: number; dayPasses?: number; money?: string },
): string[] {
  if (credits !== undefined) {
    return [
      intl.formatMessage(
        { id: 'o5aJV+', defaultMessage: '{points} successfully refunded.' },
        { points: formatCredits(credits) },
      ),
    ];
  }
  const notices = [];
  if (money !== undefined) {
    notices.push(
      intl.formatMessage({ id: '3uEPkJ', defaultMessage: '{amount} refund initiated.' }, { amount: money }),
    );
  }
  if (dayPasses !== undefined) {
    notices.push(
      intl.formatMessage(
        { id: 'G8JXwC', defaultMessage: '{amount} successfully refunded.' },
        { amount: formatDayPasses({ dayPasses, intl }) },
      ),
    );
  }
  return notices;
}
