import type { Instant } from './dates.ts';
import type { AppIntl, Message } from './intl.ts';
import { paymentTypeIsBill, paymentTypeIsCredits, paymentTypeIsDayPasses } from './prices.ts';
import type { PaymentMethod } from './records/checkout.ts';
import { isRefundDeadlinePassed, REFUND_THRESHOLD_NO_REFUND, refundThresholdText } from './refunds.ts';

export function getPaymentMethodRefundDescription(
  {
    intl,
    organizationId,
    paymentMethodSelected: method,
    purchase,
    refundThreshold,
    startDate,
  }: {
    intl: AppIntl;
    /** The booking's location: credits of another one may not be valid there. */
    organizationId?: string;
    paymentMethodSelected: PaymentMethod | null | undefined;
    purchase: 'booking' | 'ticket';
    refundThreshold: string | null | undefined;
    startDate: Instant;
  },
  now: Instant,
): string | undefined {
  const kind = method && getKind(method);
  if (!kind) return undefined;
  const isFromBalance = kind === 'credits' || kind === 'dayPasses';
  if (isFromBalance && method.balance === 0) return undefined;
  const isElsewhere = organizationId !== undefined && method.organizationRef !== organizationId;
  if (kind === 'credits' && isElsewhere && !(Number(method.quotePercent) > 0)) return undefined;
  const isPassed = isRefundDeadlinePassed({ startDate, refundThreshold }, now);
  return purchaseTexts[purchase][kind]?.({
    intl,
    refundThreshold: isPassed ? REFUND_THRESHOLD_NO_REFUND : refundThreshold,
  });
}

type MethodKind = 'credits' | 'dayPasses' | 'bill' | 'gateway';

function getKind({ category, type }: PaymentMethod): MethodKind | undefined {
  if (paymentTypeIsCredits(type)) return 'credits';
  if (paymentTypeIsDayPasses(type)) return 'dayPasses';
  if (paymentTypeIsBill(type)) return 'bill';
  return category === 'paymentGateway' ? 'gateway' : undefined;
}

const bookingNotRefunded: Message = {
  id: 'uL+NXt',
  defaultMessage: 'If you cancel this booking, the payment will not be refunded.',
};
const ticketNotRefunded: Message = {
  id: 'Ixy/NP',
  defaultMessage: 'If you cancel this ticket, the payment will not be refunded.',
};

const purchaseTexts: Record<
  'booking' | 'ticket',
  Partial<Record<MethodKind, ReturnType<typeof refundThresholdText>>>
> = {
  booking: {
    credits: refundThresholdText({
      noRefund: {
        id: 'zIFnoM',
        defaultMessage: 'If you cancel this booking, no credits will be refunded.',
      },
      beforeStart: {
        id: 'DEf40Q',
        defaultMessage:
          'If you cancel this booking anytime before a starting time, 100% of credits will be refunded.',
      },
      early: {
        id: 'EVS7s2',
        defaultMessage:
          'If you cancel this booking {duration} before a starting time, 100% of credits will be refunded.',
      },
    }),
    dayPasses: refundThresholdText({
      noRefund: {
        id: 'qV4Q5p',
        defaultMessage: 'If you cancel this booking, no day passes will be refunded.',
      },
      beforeStart: {
        id: '/U1i7E',
        defaultMessage:
          'If you cancel this booking anytime before a starting time, 100% of day passes will be refunded.',
      },
      early: {
        id: 'iH80c8',
        defaultMessage:
          'If you cancel this booking {duration} before a starting time, 100% of day passes will be refunded.',
      },
    }),
    bill: refundThresholdText({
      noRefund: bookingNotRefunded,
      beforeStart: {
        id: 'b8hbrH',
        defaultMessage:
          'If you cancel this booking anytime before a starting time, 100% of payment will be refunded.',
      },
      early: {
        id: '2GLFfp',
        defaultMessage:
          'If you cancel this booking {duration} before a starting time, 100% of payment will be refunded.',
      },
    }),
    gateway: refundThresholdText({
      noRefund: bookingNotRefunded,
      beforeStart: {
        id: 'V+4gHH',
        defaultMessage:
          'If you cancel this booking anytime before a starting time, you may be eligible for a refund.',
      },
      early: {
        id: 'TC0Gp0',
        defaultMessage:
          'If you cancel this booking {duration} before a starting time, you may be eligible for a refund.',
      },
    }),
  },
  ticket: {
    credits: refundThresholdText({
      noRefund: { id: 'ennB6r', defaultMessage: 'If you cancel this ticket, no credits will be refunded.' },
      beforeStart: {
        id: 'R1Srcq',
        defaultMessage:
          'If you cancel this ticket anytime before an event starting time, 100% of credits will be refunded.',
      },
      early: {
        id: 'tV/zlH',
        defaultMessage:
          'If you cancel this ticket {duration} before an event starting time, 100% of credits will be refunded.',
      },
    }),
    bill: refundThresholdText({
      noRefund: ticketNotRefunded,
      beforeStart: {
        id: 'SgS8Ad',
        defaultMessage:
          'If you cancel this ticket anytime before an event starting time, 100% of payment will be refunded.',
      },
      early: {
        id: '7EKOZK',
        defaultMessage:
          'If you cancel this ticket {duration} before an event starting time, 100% of payment will be refunded.',
      },
    }),
    gateway: refundThresholdText({
      noRefund: ticketNotRefunded,
      beforeStart: {
        id: 'QoOAWB',
        defaultMessage:
          'If you cancel this ticket anytime before an event starting time, you may be eligible for a refund.',
      },
      early: {
        id: 'BqCd1s',
        defaultMessage:
          'If you cancel this ticket {duration} before an event starting time, you may be eligible for a refund.',
      },
    }),
  },
};
