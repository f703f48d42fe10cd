import type { Organization } from './locations.ts';
import type { VisibilityType } from './roles.ts';
import type { Schedule } from './schedules.ts';

export type ResourceType = 'dedicatedDesk' | 'equipment' | 'hotDesk' | 'office' | 'parkingLot' | 'room';

/** A long-term rental of a resource, or of some of its places, through a subscription. */
export type ResourceAssignment = {
  entire?: boolean;
  quantity?: number;
  subscription?: { startDate?: string; endDate?: string | null } | null;
  membership?: { id: string } | null;
  company?: { id: string } | null;
};

/** A bookable desk, office, room, parking lot or piece of equipment: what the shared rules read of it. */
export type ResourceCore = {
  id: string;
  type: ResourceType;
  title?: string | null;
  organization?: Partial<Organization>;
  schedule?: Schedule;
  assignments?: ResourceAssignment[] | null;
  visibilityType?: VisibilityType;
  bookingPermission?: VisibilityType;
  refundThreshold?: string;
};
