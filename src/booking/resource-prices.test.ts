import { describe, expect, test } from 'vitest';

import { createAppIntl } from '#/rules/intl';
import type { PlanTier, PriceTier, Resource } from '#/rules/records/resources';

import {
  displayResourcePriceLabel,
  getResourceSortedPlansTiers,
  getTierPeriodLabel,
} from './resource-prices';

const intl = createAppIntl({ locale: 'en' });

const tier = (flatAmount: number, unitAmount: number, from = 0): PriceTier => ({
  from,
  flatAmount,
  unitAmount,
});
const prices = (...tiersDiscounted: PriceTier[]) => ({ enabled: true, tiersDiscounted });
const plan = (
  title: string,
  price: number,
  period: PlanTier['plan']['period'],
  entire = false,
): PlanTier => ({
  entire,
  plan: { id: title, title, price, period },
});
const rentedBy = (...tiers: PlanTier[]) => ({ enabled: true, tiers });

describe('the price on a card', () => {
  const desk = { type: 'hotDesk' as const };
  const month = rentedBy(plan('Seat', 90, 'MONTH'));

  test.each<[what: string, resource: Partial<Resource>, forMembers?: string, forVisitors?: string]>([
    [
      'credits before money before plans',
      { money: prices(tier(10, 5)), credits: prices(tier(0, 0.5)), plans: month },
      '0.5☆ / hr • €10.00 + €5.00 / hr • €90.00 / month / 1 seat',
      '€10.00 + €5.00 / hr • €90.00 / month / 1 seat',
    ],
    [
      'the first plan alone',
      { plans: rentedBy(plan('Seat', 9, 'DAY'), plan('All', 400, 'YEAR', true)) },
      '€400.00 / year',
      '€400.00 / year',
    ],
    [
      'day passes only where nothing else pays',
      { dayPassesEnabled: true, plans: rentedBy() },
      'day pass',
      undefined,
    ],
    ['day passes beside money', { dayPassesEnabled: true, money: prices(tier(3, 0)) }, '€3.00', '€3.00'],
    ['free for money', { money: prices(tier(0, 0)), plans: month }],
    [
      'free for credits, which visitors have none of',
      { money: prices(tier(3, 0)), credits: prices(tier(0, 0)) },
      undefined,
      '€3.00',
    ],
    [
      'one free plan',
      { money: prices(tier(3, 0)), plans: rentedBy(plan('Seat', 90, 'MONTH'), plan('Trial', 0, 'YEAR')) },
    ],
    ['switched on without a price', { money: { enabled: true, tiersDiscounted: null } }],
    ['nothing', {}],
  ])('%s', (_, resource, forMembers, forVisitors) => {
    const organization = { creditsEnabled: true, currencyCode: 'EUR', dayPassesEnabled: true };
    const labels = [true, false].map((userHasMembershipInNetwork) =>
      displayResourcePriceLabel({
        intl,
        organization,
        resource: { ...desk, ...resource },
        userHasMembershipInNetwork,
      }),
    );
    expect(labels).toEqual([forMembers, forVisitors]);
  });
});

test('plans for the whole resource come first, then short periods, low prices and the title', () => {
  const tiers = [
    plan('b', 20, 'MONTH'),
    plan('A', 20, 'MONTH'),
    plan('Dear', 100, 'MONTH'),
    plan('New', 1, 'FORTNIGHT' as 'MONTH'),
    plan('Short', 90, 'DAY'),
    plan('Whole', 900, 'MONTH', true),
  ];
  const titles = getResourceSortedPlansTiers(tiers).map((sorted) => sorted.plan.title);
  expect(titles).toEqual(['Whole', 'Short', 'A', 'b', 'Dear', 'New']);
});

test.each([
  ['the only one', [60, 480], [0], ['From 1 hour']],
  ['of a fixed length', [60, 60], [0], ['1 hour']],
  ['of the whole day', [1440, 1440], [0], ['Day']],
  [
    'the first of several also holds for shorter bookings',
    [60, 480],
    [60, 240, 1440],
    ['Less than 4 hours', 'From 4 hours', 'From 24 hours'],
  ],
])('when a price holds: %s', (_, [minimumTime = 0, maximumTime = 0], starts, labels) => {
  const tiers = starts.map((from) => tier(1, 0, from));
  expect(
    tiers.map((_, index) => getTierPeriodLabel({ index, intl, maximumTime, minimumTime, tiers })),
  ).toEqual(labels);
});
