import type { Organization } from './records/locations.ts';
import type { Membership } from './records/memberships.ts';
import type { RoleType, VisibilityType } from './records/roles.ts';

export const VISIBILITY_TYPE_PUBLIC = 'public';
export const VISIBILITY_TYPE_NETWORK_MEMBERS = 'networkMembers';
export const VISIBILITY_TYPE_MEMBERS = 'members';
export const VISIBILITY_TYPE_ADMINS = 'admins';
export const VISIBILITY_TYPE_COMPANY = 'company';

type Role = RoleType | null | undefined;

export function getRoleAtLocation(
  membership: Membership | undefined,
  isMembershipInNetwork: boolean,
): RoleType | undefined {
  if (membership) return membership.roleType;
  return isMembershipInNetwork ? 'MEMBER_NETWORK_ROLE_TYPE' : undefined;
}

export function hasMembershipInNetwork(roleType: Role): boolean {
  return isMembershipRoleTypeAdminOrMember(roleType) || roleType === 'MEMBER_NETWORK_ROLE_TYPE';
}

export function isMembershipRoleTypeAdminOrMember(roleType: Role): boolean {
  return roleType === 'ADMIN_ROLE_TYPE' || roleType === 'MEMBER_ROLE_TYPE';
}

export function hasMembershipVisibilityAccess(
  roleType: Role,
  visibilityType: VisibilityType | null | undefined,
): boolean {
  switch (visibilityType) {
    case VISIBILITY_TYPE_PUBLIC:
      return true;
    case VISIBILITY_TYPE_NETWORK_MEMBERS:
      return hasMembershipInNetwork(roleType);
    case VISIBILITY_TYPE_MEMBERS:
      return isMembershipRoleTypeAdminOrMember(roleType);
    default:
      // Content for admins or one company never shows in this app.
      return false;
  }
}

export const hasMembershipRoleAccessBrivoAccess = makeRule(
  'brivoAccessVisibilityType',
  'brivoConnectionStatus',
);
export const hasMembershipRoleAccessKisiAccess = makeRule('kisiAccessVisibilityType', 'kisiConnectionStatus');
export const hasMembershipRoleBenefitsAccess = makeRule('benefitsVisibilityType', 'benefitsEnabled');
export const hasMembershipRoleCommunityAccess = makeRule('communityVisibilityType');
export const hasMembershipRoleDesksAccess = makeRule('desksVisibilityType', 'deskBookingEnabled');
export const hasMembershipRoleEquipmentAccess = makeRule('equipmentVisibilityType', 'equipmentEnabled');
export const hasMembershipRoleEventsAccess = makeRule('eventsVisibilityType', 'eventsEnabled');
export const hasMembershipRoleFeedAccess = makeRule('streamVisibilityType', 'streamEnabled');
export const hasMembershipRoleFeedCommentsAccess = makeRule('streamCommentsVisibilityType', 'streamEnabled');
export const hasMembershipRoleFeedCommentPermission = makeRule(
  'streamCommentPermissionType',
  'streamEnabled',
);
export const hasMembershipRoleFeedPostPermission = makeRule('streamPostPermissionType', 'streamEnabled');
export const hasMembershipRoleInformationAccess = makeRule('informationVisibilityType');
export const hasMembershipRoleOfficesAccess = makeRule('officesVisibilityType', 'officesEnabled');
export const hasMembershipRoleParkingAccess = makeRule('parkingVisibilityType', 'parkingEnabled');
export const hasMembershipRoleRoomsAccess = makeRule('roomsVisibilityType', 'roomBookingEnabled');
export const hasMembershipRoleShopAccess = makeRule('servicesVisibilityType', 'servicesEnabled');
export const hasMembershipRoleSupportAccess = makeRule('supportVisibilityType', 'supportEnabled');
export const hasMembershipRoleVisitorsAccess = makeRule('visitorsVisibilityType', 'visitorsEnabled');

/** The membership area requires a sign-in, even where its visibility is public. */
export function hasMembershipRoleMembershipAccess(
  roleType: Role,
  organization: Organization | null | undefined,
  userId: string | null | undefined,
): boolean {
  return Boolean(userId) && hasMembershipVisibilityAccess(roleType, organization?.membershipVisibilityType);
}

export type AccessRule = (
  roleType: Role,
  organization: Organization | null | undefined,
  userId: string | null | undefined,
) => boolean;

/** Access rules by the first segment of a feature's path below the location. */
export const featureAccess = {
  benefits: hasMembershipRoleBenefitsAccess,
  brivo: hasMembershipRoleAccessBrivoAccess,
  community: hasMembershipRoleCommunityAccess,
  desks: hasMembershipRoleDesksAccess,
  equipment: hasMembershipRoleEquipmentAccess,
  events: hasMembershipRoleEventsAccess,
  feed: hasMembershipRoleFeedAccess,
  information: hasMembershipRoleInformationAccess,
  kisi: hasMembershipRoleAccessKisiAccess,
  membership: hasMembershipRoleMembershipAccess,
  offices: hasMembershipRoleOfficesAccess,
  parking: hasMembershipRoleParkingAccess,
  rooms: hasMembershipRoleRoomsAccess,
  shop: hasMembershipRoleShopAccess,
  support: hasMembershipRoleSupportAccess,
  visitors: hasMembershipRoleVisitorsAccess,
} satisfies Record<string, AccessRule>;

type VisibilityField = Extract<keyof Organization, `${string}${'VisibilityType' | 'PermissionType'}`>;
type SwitchField = Extract<keyof Organization, `${string}${'Enabled' | 'ConnectionStatus'}`>;

function makeRule(visibilityField: VisibilityField, switchField?: SwitchField) {
  return (roleType: Role, organization: Organization | null | undefined): boolean => {
    const state = switchField === undefined || organization?.[switchField];
    const isOn = state === true || state === 'INTEGRATION_CONNECTION_STATUS_CONNECTED';
    return isOn && hasMembershipVisibilityAccess(roleType, organization?.[visibilityField]);
  };
}
