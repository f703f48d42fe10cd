import { describe, expect, test } from 'vitest';

import { createAppIntl, splitMessage } from './intl.ts';
import {
  displayResourceCreditsPrice,
  displayResourceMoneyPrice,
  formatCredits,
  formatDayPasses,
  formatMoney,
  getPaymentPrice,
  getPaymentPriceDeprecated,
  getPriceWithTaxes,
  isSameAmount,
} from './prices.ts';
import type { Price } from './records/payments.ts';

const intl = createAppIntl({ locale: 'en' });

test.each([
  [2, '2☆'],
  [1.23456, '1.235☆'],
  [0.1 + 0.2, '0.3☆'],
  [0.0625, '0.063☆'],
  [-0.0625, '-0.063☆'],
  [1234.5, '1234.5☆'],
  ['7.50', '7.5☆'],
  [-0.0001, '0☆'],
  ['none', ''],
])('%j credits are written %j', (amount, text) => {
  expect(formatCredits(amount)).toBe(text);
});

test.each([
  ['en', 1, '1 one'],
  ['en', 1.5, '1.5 other'],
  ['fr', 0, '0 one'],
  ['ru', 2, '2 few'],
  ['ar', 2, '2 other'],
])('in %s the text for %d day passes is %j', (locale, dayPasses, text) => {
  const messages = {
    'number-of-day-pass-one': splitMessage('{number} one'),
    'number-of-day-passes-few': splitMessage('{number} few'),
    'number-of-day-passes-other': splitMessage('{number} other'),
  };
  expect(formatDayPasses({ dayPasses, intl: createAppIntl({ locale, messages }) })).toBe(text);
});

test.each<[Price, string | undefined]>([
  [{ type: 'money', money: { grossAmount: -10, currencyCode: 'USD' } }, '-$10.00'],
  [{ type: 'money', money: { grossAmount: 0, currencyCode: 'JPY' } }, '¥0'],
  [{ type: 'credits', credits: { expiringAmount: 2, permanentAmount: -5 } }, '3☆'],
  [{ type: 'dayPasses', dayPasses: { totalAmount: -2 } }, '2 day passes'],
  [{ type: 'credits' }, undefined],
  [{ type: 'barter' as 'money' }, undefined],
])('the price %j is written %j', (price, text) => {
  expect(getPaymentPrice({ intl, payment: { price } })).toBe(text);
});

test('an amount without a currency is a bare number', () => {
  expect(formatMoney(intl, 1234.5, undefined)).toBe('1,234.5');
});

test.each([null, undefined, Number.NaN])('an amount that is %s gives no text', (amount) => {
  expect(formatMoney(intl, amount!, 'GBP')).toBe('');
  expect(formatDayPasses({ intl, dayPasses: amount! })).toBe('');
});

test('money follows the language: Ukrainian shows the currency code', () => {
  expect(formatMoney(createAppIntl({ locale: 'uk' }), 5, 'USD').replace(/\s/g, ' ')).toBe('5,00 USD');
});

test('right to left, "$" stays behind the letters of "US$"', () => {
  expect(formatMoney(createAppIntl({ locale: 'ar' }), -12, 'USD')).toMatch(/US\$\u200e\u200f$/);
  expect(formatMoney(createAppIntl({ locale: 'ar' }), 12, 'EUR')).toMatch(/€$/);
});

test.each([
  [10.1 + 20.2, 30.3, true],
  [0.1 + 0.2 - 0.3, 0, true],
  [-10.1 - 20.2, -30.3, true],
  [30.3, 30.31, false],
  [1.0001, 1, false],
])('%d and %d are the same amount: %s', (a, b, isSame) => {
  expect(isSameAmount(a, b)).toBe(isSame);
});

test.each([
  [0, 0, '€0.00', '0☆'],
  [10, 0, '€10.00', '10☆'],
  [0, 5, '€5.00 / hr', '5☆ / hr'],
  [10, 5, '€10.00 + €5.00 / hr', '10☆ + 5☆ / hr'],
])(
  '%d for the booking and %d for an hour are written %j and %j',
  (flatAmount, unitAmount, money, credits) => {
    const tier = { flatAmount, unitAmount };
    expect(displayResourceMoneyPrice({ currencyCode: 'EUR', intl, tier })).toBe(money);
    expect(displayResourceCreditsPrice({ intl, tier })).toBe(credits);
  },
);

describe('the price of a booking', () => {
  const billItem = { grossAmount: 24, currencyCode: 'EUR' };
  const money = { amount: 30, currencyCode: 'EUR', paymentCategory: 'external' } as const;
  const credits = { amount: -4 };
  const dayPasses = { amount: -1 };

  test.each([
    ['PAYMENT_TYPE_USER_BILL', { billItem, transaction: { money } }, '€24.00'],
    ['PAYMENT_TYPE_CHARGE_CARD', { transaction: { money } }, undefined],
    ['PAYMENT_TYPE_CREDITS_PERSONAL', { transaction: { money, credits } }, '€30.00'],
    ['PAYMENT_TYPE_CREDITS_COMPANY', { transaction: { credits } }, '4☆'],
    ['PAYMENT_TYPE_DAY_PASSES_COMPANY', { transaction: { credits, dayPasses } }, '1 day pass'],
    ['PAYMENT_TYPE_CREDITS_COMPANY', {}, undefined],
    ['PAYMENT_TYPE_FREE', { billItem, transaction: { credits } }, undefined],
  ])('%s with %j is %j', (paymentType, records, text) => {
    const price = getPaymentPriceDeprecated({
      billItem: undefined,
      transaction: undefined,
      intl,
      paymentType,
      ...records,
    });
    expect(price).toBe(text);
  });
});

test.each([
  [{ taxEnabled: true, taxRate: 20 }, '€10.00', '€10.00 (excl. 20% tax)'],
  [{ taxEnabled: true, taxIsInclusive: true, taxRate: 20 }, '€10.00', '€10.00'],
  [{ taxEnabled: false, taxRate: 20 }, '€10.00', '€10.00'],
  [{ taxEnabled: true, taxRate: 0 }, '', '(excl. 0% tax)'],
])('with the tax %j the label %j becomes %j', (tax, priceLabel, text) => {
  expect(getPriceWithTaxes({ intl, priceLabel, ...tax })).toBe(text);
});

test('a tax rate is the same in every language, with all its decimals', () => {
  const german = createAppIntl({ locale: 'de' });
  const text = getPriceWithTaxes({ intl: german, priceLabel: '10,00 €', taxEnabled: true, taxRate: 8.8125 });
  expect(text).toBe('10,00 € (excl. 8.8125% tax)');
});
