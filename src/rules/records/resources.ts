import type { Organization } from './locations.ts';
import type { RefundThreshold } from './payments.ts';
import type { SubscriptionPeriod } from './plans.ts';
import type { VisibilityType } from './roles.ts';
import type { Schedule } from './schedules.ts';

export type ResourceType = 'dedicatedDesk' | 'equipment' | 'hotDesk' | 'office' | 'parkingLot' | 'room';

/** A bookable desk, office, room, parking lot or piece of equipment. */
export type Resource = {
  id: string;
  type: ResourceType;
  title: string;
  /** Markdown. */
  description?: string | null;
  /** The language of the description. */
  locale?: string | null;
  image?: { url: string } | null;
  /** Where another record carries the resource. */
  coverUrl?: string | null;
  organizationRef?: string;
  /** Where another record carries the resource. */
  organization?: Partial<Organization> | null;
  /** How many can use it at once: seats, items or parking spaces. */
  capacity?: number | null;
  /** Minutes; 1440 for what is booked by the whole day. */
  minimumTime: number;
  maximumTime: number;
  /** Bookings start at opening, or a whole number of steps later. */
  bookingStepMinutes: number;
  /** Of rooms. */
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
  /** Whether bookings that nobody checks in to are canceled, and how long after their start. */
  autoRelease?: { enabled?: boolean; interval?: AutoReleaseInterval } | null;
  /** How long before a booking its check-in opens. */
  checkIn?: { interval?: CheckInInterval } | null;
  createDate?: string;
};

/** What a booking or a subscription carries of its resource. */
export type ResourceSummary = Pick<Resource, 'type' | 'coverUrl' | 'organization'> & {
  id?: string;
  title?: string | null;
};

/** In money of the location, or in credits. */
type ResourcePrices = { enabled?: boolean; tiersDiscounted?: PriceTier[] | null };

/** What a booking costs from a length on: one amount for the booking, one for each hour. */
export type PriceTier = {
  /** Minutes. The first tier also holds for shorter bookings. */
  from: number;
  flatAmount: number;
  unitAmount: number;
};

/** A plan that rents the resource, or one of its places. */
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

/** What is kept free before and after each booking of a room. */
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

/** One floor of a location, with the drawing of its plan. */
export type Floor = { id: string; title?: string | null; plan?: FloorPlanNode | null };

/** An element of the drawing, and those inside it. */
export type FloorPlanNode = {
  /** The element's name in SVG. */
  tagName: string;
  /** Its attributes; at the root, width and height of the drawing. */
  properties?: Record<string, string | number | null | undefined> | null;
  children?: FloorPlanNode[] | null;
  /** "resource" where the shape stands for one, whose id it has. */
  type?: string | null;
  id?: string | null;
};
