import humanizeDuration from 'humanize-duration';

import { getHumanizeConfig, type HumanizeConfig } from './date-texts.ts';
import { DAY, MINUTE, type Instant } from './dates.ts';
import { enumValue } from './enum-text.ts';
import type { AppIntl, Message } from './intl.ts';
import type { RefundThreshold } from './records/payments.ts';

export const REFUND_THRESHOLD_NO_REFUND = 'noRefund';
export const REFUND_THRESHOLD_ZERO_MINUTES = 'zeroMinutes';

const HOUR = 60 * MINUTE;
const WEEK = 7 * DAY;

const durations = {
  fifteenMinutes: { milliseconds: 15 * MINUTE, units: ['h', 'm'] },
  thirtyMinutes: { milliseconds: 30 * MINUTE, units: ['h', 'm'] },
  oneHour: { milliseconds: HOUR, units: ['h', 'm'] },
  twoHours: { milliseconds: 2 * HOUR, units: ['h', 'm'] },
  fourHours: { milliseconds: 4 * HOUR, units: ['h', 'm'] },
  sixHours: { milliseconds: 6 * HOUR, units: ['h', 'm'] },
  twelveHours: { milliseconds: 12 * HOUR, units: ['h', 'm'] },
  oneDay: { milliseconds: DAY, units: ['d', 'h', 'm'] },
  twoDays: { milliseconds: 2 * DAY, units: ['d', 'h', 'm'] },
  oneWeek: { milliseconds: WEEK, units: ['w'] },
  twoWeeks: { milliseconds: 2 * WEEK, units: ['w'] },
  fourWeeks: { milliseconds: 4 * WEEK, units: ['w'] },
} satisfies Record<Exclude<RefundThreshold, 'noRefund' | 'zeroMinutes'>, Duration>;

type Duration = { milliseconds: number; units: HumanizeConfig['units'] };

const findDuration = enumValue<Duration>('getRefundDurationLabel', durations);

/** A duration in milliseconds, despite the name. "noRefund" gives 0, too. */
export function getRefundThresholdTimestamp(threshold: string | null | undefined): number {
  return threshold != null && Object.hasOwn(durations, threshold)
    ? durations[threshold as keyof typeof durations].milliseconds
    : 0;
}

export function isRefundDeadlinePassed(
  { startDate, refundThreshold }: { startDate: Instant; refundThreshold: string | null | undefined },
  now: Instant,
): boolean {
  return (
    refundThreshold === REFUND_THRESHOLD_NO_REFUND ||
    new Date(startDate).getTime() - getRefundThresholdTimestamp(refundThreshold) < new Date(now).getTime()
  );
}

export function getRefundDurationLabel(
  intl: AppIntl,
  threshold: string | null | undefined,
): string | undefined {
  if (threshold === REFUND_THRESHOLD_NO_REFUND) {
    return intl.formatMessage({ id: 'Jpp80G', defaultMessage: 'No refund' });
  }
  if (threshold === REFUND_THRESHOLD_ZERO_MINUTES) {
    return intl.formatMessage({ id: 'xjiVQl', defaultMessage: 'Before the start' });
  }
  const duration = findDuration(threshold);
  return (
    duration &&
    humanizeDuration(duration.milliseconds, getHumanizeConfig(intl.locale, { units: duration.units }))
  );
}

export function refundThresholdText(messages: { noRefund: Message; beforeStart: Message; early: Message }) {
  return ({
    intl,
    refundThreshold,
  }: {
    intl: AppIntl;
    refundThreshold: string | null | undefined;
  }): string => {
    if (refundThreshold === REFUND_THRESHOLD_NO_REFUND) return intl.formatMessage(messages.noRefund);
    if (refundThreshold === REFUND_THRESHOLD_ZERO_MINUTES) return intl.formatMessage(messages.beforeStart);
    return intl.formatMessage(messages.early, { duration: getRefundDurationLabel(intl, refundThreshold) });
  };
}

const getEditDeadlineText = refundThresholdText({
  noRefund: { id: '59XH+J', defaultMessage: 'Canceled bookings will not be refunded.' },
  beforeStart: { id: 'xBqqK8', defaultMessage: 'You can edit the booking up until it starts.' },
  early: {
    id: '/MpbCk',
    defaultMessage: 'You can edit the booking up until {duration} before it starts.',
  },
});

/** Until when a booking can be edited. The function of the same name in `cancellations` is about refunds. */
export function getBookingRefundThresholdDescription(
  given: Parameters<typeof getEditDeadlineText>[0],
): string {
  return getRefundDurationLabel(given.intl, given.refundThreshold) ? getEditDeadlineText(given) : '';
}

export const getResourceRefundThresholdDescription = refundThresholdText({
  noRefund: { id: '59XH+J', defaultMessage: 'Canceled bookings will not be refunded.' },
  beforeStart: {
    id: 'FgA9L+',
    defaultMessage: 'Bookings canceled any time before a starting time will be refunded.',
  },
  early: {
    id: '7IqBvI',
    defaultMessage: 'Bookings canceled {duration} before a starting time will be refunded.',
  },
});
