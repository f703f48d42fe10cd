import { expect, test } from 'vitest';

import { createAppIntl } from './intl.ts';
import { getSectionPaymentMethodTextError, isBalanceTooLow } from './purchase-limits.ts';
import type { PaymentMethod } from './records/checkout.ts';

const intl = createAppIntl({ locale: 'en' });

const company = { type: 'PAYMENT_TYPE_CREDITS_COMPANY', balance: 3, companyTitle: 'Brackish' };
const own = { type: 'PAYMENT_TYPE_CREDITS_PERSONAL', balance: 3 };
const dayPasses = { type: 'PAYMENT_TYPE_DAY_PASSES_PERSONAL', balance: 0 };
const canBuy = { isCreditsPurchaseAvailable: true };
const canManagerBuy = { isCreditsPurchaseAvailableByCompanyManager: true };
const later = { scheduleDate: '2024-04-01T00:00:00Z' };
const another = 'or try a different payment method.';

test.each<['booking' | 'ticket' | 'order', object, string | undefined]>([
  [
    'booking',
    { ...company, ...canBuy, ...canManagerBuy },
    `to make this booking. Purchase credits on Membership > Brackish > Credits page ${another}`,
  ],
  [
    'ticket',
    { ...company, ...canManagerBuy },
    `to join the event. Ask your company manager to purchase credits ${another}`,
  ],
  ['order', company, 'to get the product. Try a different payment method.'],
  [
    'order',
    { ...own, ...canBuy },
    `to get the product. Purchase credits on Membership > Credits page ${another}`,
  ],
  ['ticket', { ...own, ...canManagerBuy }, 'to join the event. Try a different payment method.'],
  ['booking', { ...own, ...later }, undefined],
  ['ticket', { ...own, ...later }, 'to join the event. Try a different payment method.'],
  ['booking', { ...own, balance: 5 }, undefined],
  ['booking', { ...own, balance: 4.6 + 0.3 + 0.1 }, undefined],
  ['booking', { type: 'PAYMENT_TYPE_USER_BILL' }, undefined],
])('a %s for 5 credits with %j', (purchase, method, text) => {
  const wanted = {
    paymentMethodSelected: method as PaymentMethod,
    price: { credits: { amount: 5 } },
    purchase,
  };
  expect(getSectionPaymentMethodTextError({ intl, ...wanted })).toBe(text && `Not enough credits ${text}`);
  expect(isBalanceTooLow(wanted)).toBe(text !== undefined);
});

test('a booking by day pass requires one', () => {
  const tell = (balance: number, price: object | undefined) =>
    getSectionPaymentMethodTextError({
      intl,
      paymentMethodSelected: { ...dayPasses, balance } as PaymentMethod,
      price,
      purchase: 'booking',
    });
  expect(tell(0, { dayPasses: { amount: 1 } })).toMatch(/^Not enough day passes to make this booking/);
  expect(tell(1, { dayPasses: { amount: 1 } })).toBeUndefined();
  expect(tell(0, undefined)).toBeUndefined();
});
