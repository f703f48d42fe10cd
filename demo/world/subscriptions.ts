import type { SubscriptionAssignment } from '../../src/rules/records/plans.ts';
import { MAIN_COMPANY_ID, type StoredCompany } from './companies.ts';
import type { Days } from './days.ts';
import type { Location } from './locations.ts';
import type { StoredMembership } from './memberships.ts';
import type { StoredPlan, StoredSubscription } from './plans.ts';
import type { StoredResource } from './resources.ts';

export function makeSubscription(fields: Partial<StoredSubscription> = {}): StoredSubscription {
  const now = Date.now();
  const inDays = (count: number) => new Date(now + count * 86_400_000).toISOString();
  return {
    id: 'subscription-new',
    startDate: inDays(-12),
    timezoneId: 'Europe/London',
    period: 'MONTH',
    currentInterval: { startDate: inDays(-12), endDate: inDays(18) },
    nextInterval: { startDate: inDays(18), endDate: inDays(48) },
    price: 0,
    credits: 0,
    dayPasses: 0,
    items: [],
    discounts: {},
    assignments: [],
    payWithInvoice: {},
    ...fields,
  };
}

export function makeAssignment(
  { id, type, title, coverUrl, capacity }: StoredResource,
  quantity: number | 'entire',
): SubscriptionAssignment {
  return {
    id: `assignment-${id}`,
    entire: quantity === 'entire',
    quantity: quantity === 'entire' ? capacity : quantity,
    resource: { id, type, title, coverUrl },
  };
}

export function addSubscriptions({
  companies,
  memberships,
  locations,
  plans,
  resources,
  days,
}: {
  companies: StoredCompany[];
  memberships: StoredMembership[];
  locations: Location[];
  plans: StoredPlan[];
  resources: StoredResource[];
  days: Days;
}): void {
  for (const { holder, plan: planId, since = -400, until, held, payWithInvoice } of SUBSCRIPTIONS) {
    const owner = [...companies, ...memberships].find(({ id }) => id === holder)!;
    const plan = plans.find(({ id }) => id === planId)!;
    const { timezoneId } = locations.find(({ id }) => id === plan.locationRef)!;
    const at = (day: number) => days.at(day, '00:00', timezoneId);
    owner.subscription = makeSubscription({
      id: `subscription-${holder}`,
      startDate: at(since),
      endDate: until === undefined ? null : at(until),
      timezoneId,
      currentInterval: { startDate: at(-12), endDate: at(18) },
      nextInterval: { startDate: at(18), endDate: at(48) },
      price: plan.price,
      credits: plan.credits,
      dayPasses: plan.dayPasses,
      items: [
        {
          id: `subscription-item-${holder}`,
          plan: { title: plan.title },
          quantity: 1,
          price: plan.price,
          createDate: at(since),
        },
      ],
      discounts: plan.discounts ?? {},
      assignments: Object.entries(held).map(([id, quantity]) =>
        makeAssignment(
          resources.find((resource) => resource.id === id)!,
          quantity,
        ),
      ),
      payWithInvoice: payWithInvoice ? EVERYTHING : {},
    });
  }
}

const EVERYTHING = {
  rooms: true,
  desks: true,
  equipment: true,
  parking: true,
  events: true,
  shop: true,
  creditPackages: true,
};

type Draft = {
  holder: string;
  plan: string;
  /** Days from today. */
  since?: number;
  until?: number;
  held: Record<string, number | 'entire'>;
  payWithInvoice?: boolean;
};

const SUBSCRIPTIONS: Draft[] = [
  {
    holder: MAIN_COMPANY_ID,
    plan: 'plan-small-office',
    held: { 'office-tuners': 'entire', 'parking-towpath-yard': 2, 'equipment-projector-on-wheels': 1 },
    payWithInvoice: true,
  },
  {
    holder: 'membership-nora-london',
    plan: 'plan-own-desk',
    until: 210,
    held: { 'desk-27': 'entire' },
    payWithInvoice: true,
  },
  {
    holder: 'membership-nora-berlin',
    plan: 'plan-ten-days',
    until: 60,
    held: { 'desk-hinterhaus': 1, 'room-kittkammer': 'entire' },
  },
  {
    holder: 'company-pennyroyal',
    plan: 'plan-small-office',
    held: { 'office-damper': 'entire', 'room-ostinato': 'entire' },
  },
  { holder: 'company-marsh-daughter', plan: 'plan-office-seat', held: { 'office-soundpost': 5 } },
  { holder: 'membership-london-45-london', plan: 'plan-own-desk', held: { 'desk-3': 'entire' } },
  { holder: 'membership-london-46-london', plan: 'plan-own-desk', held: { 'desk-6': 'entire' } },
  { holder: 'membership-london-47-london', plan: 'plan-own-desk', until: 0, held: { 'desk-9': 'entire' } },
  { holder: 'membership-london-48-london', plan: 'plan-own-desk', since: 5, held: { 'desk-12': 'entire' } },
  { holder: 'membership-london-49-london', plan: 'plan-table-seat', held: { 'desk-canal-windows': 1 } },
];
