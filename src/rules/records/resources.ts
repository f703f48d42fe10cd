import type { Organization } from './locations.ts';
import type { RefundThreshold } from './payments.ts';
import type { SubscriptionPeriod } from './plans.ts';
import type { VisibilityType } from './roles.ts';
import type { Schedule } from './schedules.ts';

export type ResourceType = 'dedicatedDesk' | 'equipment' | 'hotDesk' | 'office' | 'parkingLot' | 'room';

export type Resource = {
  id: string;
  type: ResourceType;
  title: string;
  /** Markdown. */
  description?: string | null;
  locale?: string | null;
  image?: { url: string } | null;
  /** Only when nested in another record. */
  coverUrl?: string | null;
  organizationRef?: string;
  /** Only when nested in another record. */
  organization?: Partial<Organization> | null;
  capacity?: number | null;
  /** In minutes; 1440 for whole-day bookings. */
  minimumTime: number;
  maximumTime: number;
  /** Bookings start at opening, or a whole number of steps later. */
  bookingStepMinutes: number;
  preparationMinutes?: PreparationMinutes | null;
  schedule?: Schedule;
  assignments?: ResourceAssignment[] | null;
  visibilityType?: VisibilityType;
  bookingPermission?: VisibilityType;
  money?: ResourcePrices | null;
  credits?: ResourcePrices | null;
  plans?: { enabled?: boolean; tiers?: PlanTier[] | null } | null;
  dayPassesEnabled?: boolean;
  refundThreshold?: RefundThreshold;
  /** Cancels bookings without a check-in, this long after their start. */
  autoRelease?: { enabled?: boolean; interval?: AutoReleaseInterval } | null;
  /** Check-in opens this long before a booking. */
  checkIn?: { interval?: CheckInInterval } | null;
  createDate?: string;
};

export type ResourceSummary = Pick<Resource, 'type' | 'coverUrl' | 'organization'> & {
  id?: string;
  title?: string | null;
};

type ResourcePrices = { enabled?: boolean; tiersDiscounted?: PriceTier[] | null };

/** `flatAmount` is per booking, `unitAmount` per hour. */
export type PriceTier = {
  /** Minutes. The first tier also holds for shorter bookings. */
  from: number;
  flatAmount: number;
  unitAmount: number;
};

export type PlanTier = {
  entire?: boolean;
  plan: { id: string; title?: string | null; price: number; period: SubscriptionPeriod };
};

/** A long-term rental of a resource, or of some of its places, through a subscription. */
export type ResourceAssignment = {
  entire?: boolean;
  quantity?: number;
  subscription?: { startDate?: string; endDate?: string | null } | null;
  membership?: { id: string } | null;
  company?: { id: string } | null;
};

/** Time kept free between two bookings of a room. */
export type PreparationMinutes =
  | 'PROPERTY_PREPARATION_MINUTES_ZERO_MINUTES'
  | 'ROOM_PREPARATION_MINUTES_FIVE_MINUTES'
  | 'ROOM_PREPARATION_MINUTES_TEN_MINUTES'
  | 'PROPERTY_PREPARATION_MINUTES_FIFTEEN_MINUTES'
  | 'PROPERTY_PREPARATION_MINUTES_THIRTY_MINUTES'
  | 'PROPERTY_PREPARATION_MINUTES_SIXTY_MINUTES';

export type CheckInInterval =
  | 'CHECK_IN_INTERVAL_TYPE_ZERO_MINUTES'
  | 'CHECK_IN_INTERVAL_TYPE_FIVE_MINUTES'
  | 'CHECK_IN_INTERVAL_TYPE_TEN_MINUTES'
  | 'CHECK_IN_INTERVAL_TYPE_FIFTEEN_MINUTES';

export type AutoReleaseInterval =
  | 'AUTO_RELEASE_INTERVAL_TYPE_FIVE_MINUTES'
  | 'AUTO_RELEASE_INTERVAL_TYPE_TEN_MINUTES'
  | 'AUTO_RELEASE_INTERVAL_TYPE_FIFTEEN_MINUTES';

export type Floor = { id: string; title?: string | null; plan?: FloorPlanNode | null };

/** An SVG element of the plan and its children. */
export type FloorPlanNode = {
  tagName: string;
  properties?: Record<string, string | number | null | undefined> | null;
  children?: FloorPlanNode[] | null;
  /** "resource" if the shape shows the resource with this `id`. */
  type?: string | null;
  id?: string | null;
};
