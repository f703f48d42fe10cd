import type { Organization } from './records/locations.ts';
import type { RoleType, VisibilityType } from './records/roles.ts';

export const VISIBILITY_TYPE_PUBLIC = 'public';
export const VISIBILITY_TYPE_NETWORK_MEMBERS = 'networkMembers';
export const VISIBILITY_TYPE_MEMBERS = 'members';
export const VISIBILITY_TYPE_ADMINS = 'admins';
export const VISIBILITY_TYPE_COMPANY = 'company';

/** The member's role at a location; none for visitors and people who are not signed in. */
type Role = RoleType | null | undefined;

export function hasMembershipInNetwork(roleType: Role): boolean {
  return isMembershipRoleTypeAdminOrMember(roleType) || roleType === 'MEMBER_NETWORK_ROLE_TYPE';
}

/** A member of this very location. */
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
      // What only administrators or a company may see is not offered in this app, to nobody.
      return false;
  }
}

// The features of a location: the setting that says to whom one is offered, and its switch if it has one.

export const hasMembershipRoleAccessBrivoAccess = featureAccess(
  'brivoAccessVisibilityType',
  'brivoConnectionStatus',
);
export const hasMembershipRoleAccessKisiAccess = featureAccess(
  'kisiAccessVisibilityType',
  'kisiConnectionStatus',
);
export const hasMembershipRoleBenefitsAccess = featureAccess('benefitsVisibilityType', 'benefitsEnabled');
export const hasMembershipRoleCommunityAccess = featureAccess('communityVisibilityType');
export const hasMembershipRoleDesksAccess = featureAccess('desksVisibilityType', 'deskBookingEnabled');
export const hasMembershipRoleEquipmentAccess = featureAccess('equipmentVisibilityType', 'equipmentEnabled');
export const hasMembershipRoleEventsAccess = featureAccess('eventsVisibilityType', 'eventsEnabled');
export const hasMembershipRoleFeedAccess = featureAccess('streamVisibilityType', 'streamEnabled');
export const hasMembershipRoleFeedCommentsAccess = featureAccess(
  'streamCommentsVisibilityType',
  'streamEnabled',
);
export const hasMembershipRoleFeedCommentPermission = featureAccess(
  'streamCommentPermissionType',
  'streamEnabled',
);
export const hasMembershipRoleFeedPostPermission = featureAccess('streamPostPermissionType', 'streamEnabled');
export const hasMembershipRoleInformationAccess = featureAccess('informationVisibilityType');
export const hasMembershipRoleOfficesAccess = featureAccess('officesVisibilityType', 'officesEnabled');
export const hasMembershipRoleParkingAccess = featureAccess('parkingVisibilityType', 'parkingEnabled');
export const hasMembershipRoleRoomsAccess = featureAccess('roomsVisibilityType', 'roomBookingEnabled');
export const hasMembershipRoleShopAccess = featureAccess('servicesVisibilityType', 'servicesEnabled');
export const hasMembershipRoleSupportAccess = featureAccess('supportVisibilityType', 'supportEnabled');
export const hasMembershipRoleVisitorsAccess = featureAccess('visitorsVisibilityType', 'visitorsEnabled');

/** The membership area is for people who are signed in, even where everybody may see it. */
export function hasMembershipRoleMembershipAccess(
  roleType: Role,
  organization: Organization | null | undefined,
  userId: string | null | undefined,
): boolean {
  return Boolean(userId) && hasMembershipVisibilityAccess(roleType, organization?.membershipVisibilityType);
}

type VisibilityField = Extract<keyof Organization, `${string}${'VisibilityType' | 'PermissionType'}`>;
type SwitchField = Extract<keyof Organization, `${string}${'Enabled' | 'ConnectionStatus'}`>;

function featureAccess(visibilityField: VisibilityField, switchField?: SwitchField) {
  return (roleType: Role, organization: Organization | null | undefined): boolean => {
    const state = switchField === undefined || organization?.[switchField];
    const isOn = state === true || state === 'INTEGRATION_CONNECTION_STATUS_CONNECTED';
    return isOn && hasMembershipVisibilityAccess(roleType, organization?.[visibilityField]);
  };
}
