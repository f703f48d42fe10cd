import type { Plan, Subscription } from '../../src/rules/records/plans.ts';
import type { Days } from './days.ts';
import type { Location } from './locations.ts';
import type { With } from './with.ts';

export type StoredPlan = With<
  Plan,
  'title' | 'description' | 'price' | 'credits' | 'dayPasses' | 'commitmentCycles' | 'selfSignup'
> & {
  locationRef: string;
  rents?: 'entire' | 'place';
};

export type StoredSubscription = With<
  Subscription,
  'timezoneId' | 'currentInterval' | 'assignments' | 'discounts' | 'payWithInvoice' | 'items'
> & { nextInterval?: { startDate: string; endDate: string } };

export function makePlan(fields: Partial<StoredPlan> = {}): StoredPlan {
  return {
    id: 'plan-new',
    locationRef: 'london',
    title: 'Five mornings',
    description: '',
    locale: 'en',
    period: 'month',
    price: 100,
    credits: 0,
    dayPasses: 0,
    commitmentCycles: 1,
    customTax: { enabled: false, rate: 0 },
    discounts: {},
    selfSignup: { enabled: true, type: 'immediate' },
    createDate: new Date().toISOString(),
    ...fields,
  };
}

export function createPlans(locations: Location[], days: Days): StoredPlan[] {
  return PLANS.map((plan, index) =>
    makePlan({
      locale: locations.find(({ id }) => id === plan.locationRef)!.descriptionLocale,
      createDate: days.daysAgo(1000 - index),
      ...plan,
    }),
  );
}

export const SUBSCRIPTION_PERIODS = {
  day: 'DAY',
  week: 'WEEK',
  month: 'MONTH',
  threeMonths: 'THREE_MONTHS',
  sixMonths: 'SIX_MONTHS',
  year: 'YEAR',
} as const;

const PLANS: (Partial<StoredPlan> & Pick<StoredPlan, 'id' | 'locationRef'>)[] = [
  {
    id: 'plan-canal-club',
    locationRef: 'london',
    title: 'Canal club',
    description: 'Any free seat, **any day**, and the good coffee.',
    price: 180,
    credits: 10,
    dayPasses: 4,
    discounts: { rooms: 10, events: 20, shop: 5 },
  },
  {
    id: 'plan-towpath-year',
    locationRef: 'london',
    title: 'A year on the towpath',
    period: 'year',
    price: 1800,
    credits: 120,
    dayPasses: 50,
    discounts: { rooms: 15, desks: 15, events: 25, shop: 10, creditPackages: 12.5 },
    selfSignup: { enabled: true, type: 'request' },
  },
  {
    id: 'plan-own-desk',
    locationRef: 'london',
    title: 'Own desk',
    description: 'The lamp, the drawer and the view are yours.',
    rents: 'entire',
    price: 240,
    credits: 10,
    dayPasses: 4,
    discounts: { rooms: 10 },
  },
  {
    id: 'plan-desk-week',
    locationRef: 'london',
    title: 'Own desk for a week',
    rents: 'entire',
    period: 'week',
    price: 75,
  },
  {
    id: 'plan-table-seat',
    locationRef: 'london',
    title: 'A seat at the table',
    rents: 'place',
    price: 130,
    dayPasses: 2,
  },
  {
    id: 'plan-small-office',
    locationRef: 'london',
    title: 'Small office',
    description: 'With a door that closes.',
    rents: 'entire',
    price: 890,
    credits: 40,
    commitmentCycles: 3,
    discounts: { rooms: 20 },
  },
  {
    id: 'plan-office-seat',
    locationRef: 'london',
    title: 'Seat in a shared office',
    rents: 'place',
    price: 210,
    credits: 5,
  },
  {
    id: 'plan-residency',
    locationRef: 'london',
    title: 'Residency',
    description: 'A room of one’s own, by the week.',
    rents: 'entire',
    period: 'week',
    price: 420,
  },
  {
    id: 'plan-open-house',
    locationRef: 'london',
    title: 'Open house',
    description: 'Free for those who water the plants.',
    rents: 'place',
    period: 'day',
    price: 0,
  },
  { id: 'plan-parking', locationRef: 'london', title: 'Parking by the month', rents: 'place', price: 60 },
  // The list's second page begins here.
  {
    id: 'plan-evenings',
    locationRef: 'london',
    title: 'evenings',
    description: 'From six until the last one leaves.',
    price: 45,
    credits: 2,
  },
  {
    id: 'plan-season',
    locationRef: 'london',
    title: 'A season by the water',
    description: 'Three months, **four times** in a row.',
    period: 'threeMonths',
    price: 480,
    credits: 30,
    dayPasses: 12,
    commitmentCycles: 4,
    discounts: { rooms: 12.5, shop: 5 },
  },
  {
    id: 'plan-first-tenants',
    locationRef: 'london',
    title: 'For the first tenants',
    price: 20,
    selfSignup: { enabled: false, type: 'immediate' },
  },
  {
    id: 'plan-ten-days',
    locationRef: 'berlin',
    title: 'Zehn Tage',
    description: 'Zehn Tage im Monat, egal welche.',
    rents: 'place',
    price: 95,
    dayPasses: 10,
  },
  {
    id: 'plan-half-year',
    locationRef: 'berlin',
    title: 'Halbes Jahr',
    period: 'sixMonths',
    price: 540,
    credits: 60,
  },
  {
    id: 'plan-workshop',
    locationRef: 'berlin',
    title: 'Werkstatt',
    rents: 'entire',
    price: 310,
    customTax: { enabled: true, rate: 7 },
  },
];
