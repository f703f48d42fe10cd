import type { AppIntl } from './intl.ts';
import { formatPricePerPlanPeriod, PERIOD_PRIORITY } from './periods.ts';
import { pluralText } from './plurals.ts';
import { formatMoney, getPriceWithTaxes } from './prices.ts';
import type { Organization } from './records/locations.ts';
import type { Plan, PlanDiscounts } from './records/plans.ts';
import { compareByName } from './text-order.ts';

export function sortPlans(plans: Plan[]): Plan[] {
  const getRank = ({ period }: Plan) => PERIOD_PRIORITY[period] ?? PERIOD_PRIORITY.year + 1;
  return [...plans].sort(
    (a, b) => getRank(a) - getRank(b) || (a.price ?? 0) - (b.price ?? 0) || compareByName(a, b),
  );
}

export function getPlanCommitment(intl: AppIntl, { commitmentCycles }: Plan): string | undefined {
  if (!commitmentCycles || commitmentCycles <= 1) return undefined;
  return pluralText(
    intl,
    commitmentCycles,
    {
      few: { id: 'number-of-billing-cycles-few', defaultMessage: '{number} billing cycles' },
      other: { id: 'number-of-billing-cycles-other', defaultMessage: '{number} billing cycles' },
    },
    { number: commitmentCycles },
  );
}

export function getPlanPriceWithTaxes({
  intl,
  organization,
  plan: { customTax, period, price },
}: {
  intl: AppIntl;
  organization: Taxes;
  plan: Plan;
}): string {
  return formatPricePerPlanPeriod({
    intl,
    price: getPlanAmountWithTaxes({ amount: price ?? 0, customTax, intl, organization }),
    planPeriod: period,
  });
}

type Taxes = Pick<Organization, 'currencyCode' | 'taxEnabled' | 'taxIsInclusive' | 'taxRate'>;

/** A plan can set its own rate, but only the location decides if there is a tax. */
export function getPlanAmountWithTaxes({
  amount,
  customTax,
  intl,
  organization: { currencyCode, taxEnabled, taxIsInclusive, taxRate },
}: Pick<Plan, 'customTax'> & { amount: number; intl: AppIntl; organization: Taxes }): string {
  return getPriceWithTaxes({
    intl,
    priceLabel: formatMoney(intl, amount, currencyCode),
    taxEnabled,
    taxIsInclusive,
    taxRate: customTax?.enabled ? customTax.rate : taxRate,
  });
}

export function listPlanDiscounts(intl: AppIntl, discounts: PlanDiscounts | null | undefined) {
  const labels = {
    rooms: intl.formatMessage({ id: 'xIHOhT', defaultMessage: 'Rooms' }),
    desks: intl.formatMessage({ id: '0R85jF', defaultMessage: 'Desks' }),
    events: intl.formatMessage({ id: 'ZvKSfJ', defaultMessage: 'Events' }),
    shop: intl.formatMessage({ id: 'Dxd1uB', defaultMessage: 'Shop' }),
    creditPackages: intl.formatMessage({ id: '3J61oz', defaultMessage: 'Credit packages' }),
  };
  return (Object.keys(labels) as (keyof typeof labels)[])
    .map((product) => ({ label: labels[product], percent: discounts?.[product] ?? 0 }))
    .filter(({ percent }) => percent > 0);
}
