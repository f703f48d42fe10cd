import { expect, test, vi } from 'vitest';

import { createAppIntl } from './intl.ts';
import {
  getBookingRefundThresholdDescription,
  getRefundDurationLabel,
  getRefundThresholdTimestamp,
  getResourceRefundThresholdDescription,
  isRefundDeadlinePassed,
} from './refunds.ts';

const intl = createAppIntl({ locale: 'en' });

test.each([
  ['noRefund', 0, 'No refund'],
  ['zeroMinutes', 0, 'Before the start'],
  ['fifteenMinutes', 900_000, '15 minutes'],
  ['thirtyMinutes', 1_800_000, '30 minutes'],
  ['oneHour', 3_600_000, '1 hour'],
  ['twoHours', 7_200_000, '2 hours'],
  ['fourHours', 14_400_000, '4 hours'],
  ['sixHours', 21_600_000, '6 hours'],
  ['twelveHours', 43_200_000, '12 hours'],
  ['oneDay', 86_400_000, '1 day'],
  ['twoDays', 172_800_000, '2 days'],
  ['oneWeek', 604_800_000, '1 week'],
  ['twoWeeks', 1_209_600_000, '2 weeks'],
  ['fourWeeks', 2_419_200_000, '4 weeks'],
])('%s', (threshold, milliseconds, label) => {
  expect(getRefundThresholdTimestamp(threshold)).toBe(milliseconds);
  expect(getRefundDurationLabel(intl, threshold)).toBe(label);
});

test.each([
  ['noRefund', 'Canceled bookings will not be refunded.', 'Canceled bookings will not be refunded.'],
  [
    'sixHours',
    'You can edit the booking up until 6 hours before it starts.',
    'Bookings canceled 6 hours before a starting time will be refunded.',
  ],
  [
    'zeroMinutes',
    'You can edit the booking up until it starts.',
    'Bookings canceled any time before a starting time will be refunded.',
  ],
  ['constructor', '', 'Bookings canceled  before a starting time will be refunded.'],
])('the texts for %s', (refundThreshold, aboutEditing, aboutResource) => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  expect(getBookingRefundThresholdDescription({ intl, refundThreshold })).toBe(aboutEditing);
  expect(getResourceRefundThresholdDescription({ intl, refundThreshold })).toBe(aboutResource);
  expect(warn).toHaveBeenCalledTimes(refundThreshold === 'constructor' ? 2 : 0);
  warn.mockRestore();
});

test.each([
  ['oneHour', '2024-03-05T08:00:00.000Z', false],
  ['oneHour', '2024-03-05T08:00:00.001Z', true],
  ['zeroMinutes', '2024-03-05T09:00:00.000Z', false],
  ['noRefund', '2024-01-01T00:00:00.000Z', true],
])('the deadline of %s has passed at %s: %s', (refundThreshold, now, hasPassed) => {
  expect(isRefundDeadlinePassed({ startDate: '2024-03-05T09:00:00.000Z', refundThreshold }, now)).toBe(
    hasPassed,
  );
});
