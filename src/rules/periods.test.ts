import { expect, test, vi } from 'vitest';

import { createAppIntl } from './intl.ts';
import {
  convertSubscriptionPeriodToPlanPeriod,
  formatPricePerPlanPeriod,
  getPlanPeriodNumber,
  getPlanPrice,
} from './periods.ts';

const intl = createAppIntl({ locale: 'en' });

test.each([
  ['MONTH', 'month', 1, '€9 / month'],
  ['THREE_MONTHS', 'threeMonths', 3, '€9 / 3 months'],
  ['SIX_MONTHS', 'sixMonths', 6, '€9 / 6 months'],
  ['month', undefined, 1, '€9 / unsupported period'],
  ['constructor', undefined, 1, '€9 / unsupported period'],
])('a subscription by %s', (period, planPeriod, months, price) => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const found = convertSubscriptionPeriodToPlanPeriod(period);
  expect(found).toBe(planPeriod);
  expect(getPlanPeriodNumber(found)).toBe(months);
  expect(formatPricePerPlanPeriod({ intl, price: '€9', planPeriod: found })).toBe(price);
  expect(warn).toHaveBeenCalledTimes(planPeriod ? 0 : 1);
  warn.mockRestore();
});

test.each([
  [{ credits: 10, creditsEnabled: true }, '€120.00, +10☆'],
  [
    { credits: 2.5, creditsEnabled: true, dayPasses: 2, dayPassesEnabled: true },
    '€120.00, +2.5☆, +2 day passes',
  ],
  [{ credits: 10, creditsEnabled: false, dayPasses: 0, dayPassesEnabled: true }, '€120.00'],
])('a plan with %j', (included, text) => {
  expect(getPlanPrice({ ...included, currencyCode: 'EUR', price: 120, intl })).toBe(text);
});

test('German keeps the capital of the period, which is a noun', () => {
  const german = createAppIntl({ locale: 'de', messages: { 'YXx/CP': [{ type: 0, value: 'Monat' }] } });
  expect(formatPricePerPlanPeriod({ intl: german, price: '9 €', planPeriod: 'month' })).toMatch(/^9 € \/ M/);
});
