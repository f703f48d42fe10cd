import type { PriceTier, Resource, ResourceType } from '../../src/rules/records/resources.ts';
import type { Days } from './days.ts';
import { createId } from './ids.ts';
import type { Location } from './locations.ts';
import { type StoredPlan, SUBSCRIPTION_PERIODS } from './plans.ts';
import type { With } from './with.ts';

/** `tiersDiscounted` is stored without discounts: responses subtract the member's. */
export type StoredResource = With<
  Omit<Resource, 'organization' | 'assignments'>,
  | 'organizationRef'
  | 'description'
  | 'capacity'
  | 'preparationMinutes'
  | 'schedule'
  | 'visibilityType'
  | 'bookingPermission'
  | 'refundThreshold'
  | 'createDate'
> & {
  money: Prices;
  credits: Prices;
  plans: { enabled: boolean; tiers: NonNullable<NonNullable<Resource['plans']>['tiers']> };
  dayPassesEnabled: boolean;
  autoRelease: NonNullable<Resource['autoRelease']>;
  floorRef?: string;
  /** Share of a day booked by others, from 0 to 1. */
  popularity: number;
};

type Prices = { enabled: boolean; tiersDiscounted: PriceTier[] };

export const WHOLE_DAY = 24 * 60;

export function makeResource(fields: Partial<StoredResource> = {}): StoredResource {
  return {
    id: 'room-new',
    organizationRef: 'london',
    type: 'room',
    title: 'Tuning room',
    description: '',
    locale: 'en',
    capacity: 4,
    minimumTime: 30,
    maximumTime: 8 * 60,
    bookingStepMinutes: 30,
    preparationMinutes: 'PROPERTY_PREPARATION_MINUTES_ZERO_MINUTES',
    schedule: { enabled: false },
    visibilityType: 'public',
    bookingPermission: 'networkMembers',
    createDate: new Date().toISOString(),
    money: NO_PRICES,
    credits: NO_PRICES,
    plans: { enabled: false, tiers: [] },
    dayPassesEnabled: false,
    refundThreshold: 'oneDay',
    autoRelease: { enabled: false, interval: 'AUTO_RELEASE_INTERVAL_TYPE_FIFTEEN_MINUTES' },
    checkIn: { interval: 'CHECK_IN_INTERVAL_TYPE_TEN_MINUTES' },
    popularity: 0,
    ...fields,
  };
}

/** `money` and `credits` as a number are a price per hour. */
export type ResourceDraft = Partial<Omit<StoredResource, 'money' | 'credits' | 'plans'>> & {
  type: ResourceType;
  title: string;
  money?: number | PriceTier[];
  credits?: number | PriceTier[];
  plans?: string[];
};

export function createResources({
  url,
  drafts,
  locations,
  plans,
  days,
}: {
  url: string;
  drafts: Record<string, ResourceDraft[]>;
  locations: Location[];
  plans: StoredPlan[];
  days: Days;
}): StoredResource[] {
  return Object.entries(drafts).flatMap(([organizationRef, here]) => {
    const { descriptionLocale } = locations.find(({ id }) => id === organizationRef)!;
    return here.map(({ money, credits, plans: planIds = [], ...draft }, index) => {
      const id = draft.id ?? createId(KINDS[draft.type], draft.title);
      const coverUrl = `${url}/pictures/rooms/${id}.png`;
      return makeResource({
        ...TYPES[draft.type],
        id,
        organizationRef,
        locale: descriptionLocale,
        image: { url: coverUrl },
        coverUrl,
        createDate: days.daysAgo(2000 - index),
        money: createPrices(money),
        credits: createPrices(credits),
        plans: {
          enabled: planIds.length > 0,
          tiers: planIds.map((planId) => createPlanTier(plans.find(({ id }) => id === planId)!)),
        },
        ...draft,
      });
    });
  });
}

const NO_PRICES: Prices = { enabled: false, tiersDiscounted: [] };

function createPrices(price: number | PriceTier[] | undefined): Prices {
  if (price === undefined) return NO_PRICES;
  const tiersDiscounted = typeof price === 'number' ? [{ from: 0, flatAmount: 0, unitAmount: price }] : price;
  return { enabled: true, tiersDiscounted };
}

function createPlanTier({ id, title, price, period, rents }: StoredPlan) {
  return { entire: rents === 'entire', plan: { id, title, price, period: SUBSCRIPTION_PERIODS[period] } };
}

const KINDS: Record<ResourceType, string> = {
  room: 'room',
  hotDesk: 'desk',
  dedicatedDesk: 'desk',
  office: 'office',
  parkingLot: 'parking',
  equipment: 'equipment',
};

const BY_THE_DAY = { minimumTime: WHOLE_DAY, maximumTime: WHOLE_DAY };
const BY_THE_HOUR = { minimumTime: 60, maximumTime: 12 * 60, refundThreshold: 'twoHours' } as const;

const TYPES: Record<ResourceType, Partial<StoredResource>> = {
  room: {},
  hotDesk: { ...BY_THE_HOUR, dayPassesEnabled: true },
  dedicatedDesk: { ...BY_THE_DAY, capacity: 1 },
  office: BY_THE_DAY,
  parkingLot: BY_THE_HOUR,
  equipment: BY_THE_HOUR,
};
