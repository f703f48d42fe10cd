import { expect, test } from 'vitest';

import { createAppIntl } from './intl.ts';
import { getPlanCommitment, getPlanPriceWithTaxes, listPlanDiscounts, sortPlans } from './plans.ts';
import type { Plan } from './records/plans.ts';

const intl = createAppIntl({ locale: 'en' });

const makePlan = (fields: object): Plan => ({ id: 'plan', period: 'month', price: 100, ...fields });

test('plans are sorted by period, price, title and age, even with missing fields', () => {
  const sorted = [
    { id: 'no price', price: null },
    { id: 'older', title: 'basic', createDate: '2024-01-01' },
    { id: 'newer', title: 'Basic', createDate: '2024-02-01' },
    { id: 'other title', title: 'Business' },
    { id: 'dearer', price: 500 },
    { id: 'longer', period: 'year', price: 50 },
    { id: 'unknown period', period: 'decade', price: 1 },
  ].map(makePlan);
  expect(sortPlans([...sorted].reverse())).toEqual(sorted);
});

const tax = { taxEnabled: true, taxIsInclusive: false, taxRate: 20 };
const ownTax = { enabled: true, rate: 7.5 };

test.each([
  [tax, {}, '€100.00 (excl. 20% tax) / month'],
  [tax, { customTax: ownTax }, '€100.00 (excl. 7.5% tax) / month'],
  [tax, { customTax: { ...ownTax, enabled: false } }, '€100.00 (excl. 20% tax) / month'],
  [{ ...tax, taxIsInclusive: true }, { customTax: ownTax }, '€100.00 / month'],
  [{ ...tax, taxEnabled: false }, { customTax: ownTax, period: 'threeMonths' }, '€100.00 / 3 months'],
])('with taxes %j, a plan with %j costs %s', (taxes, fields, text) => {
  const organization = { ...taxes, currencyCode: 'EUR' };
  expect(getPlanPriceWithTaxes({ intl, organization, plan: makePlan(fields) })).toBe(text);
});

test('one period is no commitment, and 0 % no discount', () => {
  const commitments = [null, 1, 12].map((cycles) =>
    getPlanCommitment(intl, makePlan({ commitmentCycles: cycles })),
  );
  expect(commitments).toEqual([undefined, undefined, '12 billing cycles']);
  expect(listPlanDiscounts(intl, { shop: 5, rooms: 0, desks: 12.5, events: null })).toEqual([
    { label: 'Desks', percent: 12.5 },
    { label: 'Shop', percent: 5 },
  ]);
});
