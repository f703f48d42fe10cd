import { expect, test } from 'vitest';

import { createAppIntl } from '#/rules/intl';
import type { Coupon, PaymentMethod } from '#/rules/records/checkout';

import { getCouponLabel } from './coupons';
import { getMethodTexts } from './method-texts';
import { getPaymentBody, getPaymentMethodDefault } from './payment-methods';

const intl = createAppIntl({ locale: 'en' });
const scheduled = { scheduleDate: '2027-03-01T12:00:00Z', timezoneId: 'Europe/London' };
const abroad = { organizationRef: 'berlin', organizationTitle: 'Alte Glaserei' };

test.each<[Partial<PaymentMethod> & Pick<PaymentMethod, 'type'>, string, string?, string?]>([
  [
    { type: 'PAYMENT_TYPE_CREDITS_PERSONAL', organizationRef: 'london', balance: 0 },
    'Personal credits',
    '',
    '0☆',
  ],
  [{ type: 'PAYMENT_TYPE_CREDITS_COMPANY', ...abroad, balance: 3 }, 'Company credits', 'Alte Glaserei', '3☆'],
  [
    { type: 'PAYMENT_TYPE_CREDITS_COMPANY', ...abroad, ...scheduled, balance: 3 },
    'Company credits',
    'Scheduled for Mar 1, 2027 • Alte Glaserei',
  ],
  [
    { type: 'PAYMENT_TYPE_DAY_PASSES_COMPANY', organizationRef: 'london', balance: 0 },
    'Company day passes',
    '',
  ],
  [{ type: 'PAYMENT_TYPE_USER_BILL', ...abroad, isSaved: true, label: 'Mine' }, 'Personal invoice', ''],
  [{ type: 'PAYMENT_TYPE_EXTERNAL', isSaved: true, label: 'Visa', isDefault: true }, 'Visa', 'Default'],
  [
    { type: 'PAYMENT_TYPE_STRIPE', isSaved: true, label: 'Visa', description: 'Otter', isDefault: true },
    'Visa',
    'Otter • Default',
  ],
  [{ type: 'PAYMENT_TYPE_EXTERNAL' }, 'External'],
  [{ type: 'PAYMENT_TYPE_TAP', description: 'Card' }, 'New payment method', 'Card'],
])(
  'a payment method is labelled by its type, else as saved, else as new: %j',
  (method, label, description, value) => {
    const texts = getMethodTexts({ intl, method: { id: '1', ...method }, organizationId: 'london' });
    expect(texts).toEqual({ label, description, value });
  },
);

test('the default payment method is one that can pay, if there is any', () => {
  const credits: PaymentMethod = { id: 'credits', type: 'PAYMENT_TYPE_CREDITS_COMPANY', balance: 0 };
  const passes: PaymentMethod = { id: 'passes', type: 'PAYMENT_TYPE_DAY_PASSES_PERSONAL', balance: 1 };
  const bill: PaymentMethod = { id: 'bill', type: 'PAYMENT_TYPE_USER_BILL' };
  const choose = (...paymentMethods: PaymentMethod[]) => getPaymentMethodDefault({ paymentMethods })?.id;
  expect([choose(credits, passes, bill), choose(credits, bill), choose(credits), choose()]).toEqual([
    'passes',
    'bill',
    'credits',
    undefined,
  ]);
});

test.each<[Coupon, string]>([
  [{ type: 'rooms', amountOff: 20, currencyCode: 'EUR', percentOff: 5 }, 'Rooms €20.00 off'],
  [{ amountOff: 0, percentOff: 33.333 }, '33.33% off'],
  [{ type: 'desks', percentOff: 12.5, duration: 'forever' }, 'Desks 12.5% off'],
  [
    { type: 'subscriptionItems', percentOff: 5, duration: 'repeating', durationInMonths: '3' },
    'Subscription items 5% off for 3 months',
  ],
])("a coupon's label has the discount, and for subscriptions its duration: %j", (coupon, label) => {
  expect(getCouponLabel({ coupon, intl })).toBe(label);
});

test("a ticket's payment names the card only if it is paid directly", () => {
  const method: PaymentMethod = {
    id: 'card-1',
    type: 'PAYMENT_TYPE_STRIPE',
    category: 'paymentGateway',
    gateway: 'stripe',
    customerId: 'customer-1',
  };
  const promocode = { code: 'SOUP' };
  expect(getPaymentBody({ method, promocode, isDirect: false })).toEqual({
    method: { type: 'paymentGateway', paymentGateway: { type: 'stripe' } },
    discounts: [{ promocode: { id: 'SOUP' } }],
  });
  expect(getPaymentBody({ method, promocode: null, isDirect: true })).toEqual({
    method: { type: 'paymentGateway', paymentGateway: { type: 'stripe', id: 'card-1' } },
    discounts: [],
  });
  expect(
    getPaymentBody({ method: { ...method, category: 'credits' }, promocode: null, isDirect: true }),
  ).toEqual({
    method: { type: 'credits', credits: { customer: { id: 'customer-1' } } },
    discounts: [],
  });
  expect(
    getPaymentBody({ method: { ...method, category: 'free' }, promocode, isDirect: true }),
  ).toBeUndefined();
});
