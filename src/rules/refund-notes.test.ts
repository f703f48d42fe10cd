import { expect, test, vi } from 'vitest';

import { createAppIntl } from './intl.ts';
import type { PaymentMethod } from './records/checkout.ts';
import { getPaymentMethodRefundDescription } from './refund-notes.ts';

const intl = createAppIntl({ locale: 'en' });

const here = { organizationRef: 'berlin' };
const credits = { type: 'PAYMENT_TYPE_CREDITS_PERSONAL', balance: 5, ...here };
const dayPasses = { type: 'PAYMENT_TYPE_DAY_PASSES_COMPANY', balance: 5, ...here };
const invoice = { type: 'PAYMENT_TYPE_USER_BILL', category: 'invoice' };
const card = { type: 'PAYMENT_TYPE_STRIPE', category: 'paymentGateway' };
const external = { type: 'PAYMENT_TYPE_EXTERNAL', category: 'external' };

const startDate = '2024-03-05T12:00:00Z';
const early = '2024-03-05T10:00:00Z';
const late = '2024-03-05T11:30:00Z';

test.each<['booking' | 'ticket', string, object, string, string | undefined]>([
  [
    'booking',
    'oneHour',
    credits,
    early,
    'booking 1 hour before a starting time, 100% of credits will be refunded',
  ],
  ['booking', 'oneHour', credits, late, 'booking, no credits will be refunded'],
  ['booking', 'noRefund', dayPasses, early, 'booking, no day passes will be refunded'],
  [
    'booking',
    'zeroMinutes',
    dayPasses,
    late,
    'booking anytime before a starting time, 100% of day passes will be refunded',
  ],
  ['booking', 'soon', invoice, late, 'booking  before a starting time, 100% of payment will be refunded'],
  [
    'booking',
    'oneHour',
    card,
    early,
    'booking 1 hour before a starting time, you may be eligible for a refund',
  ],
  ['booking', 'oneHour', card, late, 'booking, the payment will not be refunded'],
  ['booking', 'oneHour', external, early, undefined],
  ['booking', 'oneHour', { ...credits, balance: 0 }, early, undefined],
  ['booking', 'oneHour', { ...credits, organizationRef: 'london', quotePercent: 0 }, early, undefined],
  [
    'booking',
    'oneHour',
    { ...credits, organizationRef: 'london', quotePercent: 20 },
    late,
    'booking, no credits will be refunded',
  ],
  [
    'ticket',
    'oneHour',
    credits,
    early,
    'ticket 1 hour before an event starting time, 100% of credits will be refunded',
  ],
  [
    'ticket',
    'zeroMinutes',
    card,
    early,
    'ticket anytime before an event starting time, you may be eligible for a refund',
  ],
  ['ticket', 'oneHour', invoice, late, 'ticket, the payment will not be refunded'],
  ['ticket', 'oneHour', dayPasses, early, undefined],
])('a %s with "%s", paid by %j at %s', (purchase, refundThreshold, method, now, text) => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  const note = getPaymentMethodRefundDescription(
    {
      intl,
      paymentMethodSelected: method as PaymentMethod,
      purchase,
      refundThreshold,
      startDate,
      ...(purchase === 'booking' && { organizationId: 'berlin' }),
    },
    now,
  );
  expect(note).toBe(text && `If you cancel this ${text}.`);
  warn.mockRestore();
});
