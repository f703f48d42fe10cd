import { expect, test } from 'vitest';

import {
  hasMembershipRoleAccessBrivoAccess,
  hasMembershipRoleAccessKisiAccess,
  hasMembershipRoleBenefitsAccess,
  hasMembershipRoleCommunityAccess,
  hasMembershipRoleDesksAccess,
  hasMembershipRoleEquipmentAccess,
  hasMembershipRoleEventsAccess,
  hasMembershipRoleFeedAccess,
  hasMembershipRoleFeedCommentPermission,
  hasMembershipRoleFeedCommentsAccess,
  hasMembershipRoleFeedPostPermission,
  hasMembershipRoleInformationAccess,
  hasMembershipRoleMembershipAccess,
  hasMembershipRoleOfficesAccess,
  hasMembershipRoleParkingAccess,
  hasMembershipRoleRoomsAccess,
  hasMembershipRoleShopAccess,
  hasMembershipRoleSupportAccess,
  hasMembershipRoleVisitorsAccess,
  hasMembershipVisibilityAccess,
} from './access.ts';
import type { Organization } from './records/locations.ts';
import type { RoleType, VisibilityType } from './records/roles.ts';

const roles: (RoleType | undefined)[] = [
  'ADMIN_ROLE_TYPE',
  'MEMBER_ROLE_TYPE',
  'MEMBER_NETWORK_ROLE_TYPE',
  undefined,
  'constructor' as RoleType,
];

test.each<[VisibilityType | undefined, boolean[]]>([
  ['public', [true, true, true, true, true]],
  ['networkMembers', [true, true, true, false, false]],
  ['members', [true, true, false, false, false]],
  ['admins', [false, false, false, false, false]],
  ['company', [false, false, false, false, false]],
  [undefined, [false, false, false, false, false]],
])('visibility "%s" gives access by role', (visibilityType, offered) => {
  expect(roles.map((role) => hasMembershipVisibilityAccess(role, visibilityType))).toEqual(offered);
});

const connected = 'INTEGRATION_CONNECTION_STATUS_CONNECTED';

test.each<[object, typeof hasMembershipRoleRoomsAccess]>([
  [
    { brivoConnectionStatus: connected, brivoAccessVisibilityType: 'members' },
    hasMembershipRoleAccessBrivoAccess,
  ],
  [
    { kisiConnectionStatus: connected, kisiAccessVisibilityType: 'members' },
    hasMembershipRoleAccessKisiAccess,
  ],
  [{ benefitsEnabled: true, benefitsVisibilityType: 'members' }, hasMembershipRoleBenefitsAccess],
  [{ communityVisibilityType: 'members' }, hasMembershipRoleCommunityAccess],
  [{ deskBookingEnabled: true, desksVisibilityType: 'members' }, hasMembershipRoleDesksAccess],
  [{ equipmentEnabled: true, equipmentVisibilityType: 'members' }, hasMembershipRoleEquipmentAccess],
  [{ eventsEnabled: true, eventsVisibilityType: 'members' }, hasMembershipRoleEventsAccess],
  [{ streamEnabled: true, streamVisibilityType: 'members' }, hasMembershipRoleFeedAccess],
  [{ streamEnabled: true, streamCommentsVisibilityType: 'members' }, hasMembershipRoleFeedCommentsAccess],
  [{ streamEnabled: true, streamCommentPermissionType: 'members' }, hasMembershipRoleFeedCommentPermission],
  [{ streamEnabled: true, streamPostPermissionType: 'members' }, hasMembershipRoleFeedPostPermission],
  [{ informationVisibilityType: 'members' }, hasMembershipRoleInformationAccess],
  [{ officesEnabled: true, officesVisibilityType: 'members' }, hasMembershipRoleOfficesAccess],
  [{ parkingEnabled: true, parkingVisibilityType: 'members' }, hasMembershipRoleParkingAccess],
  [{ roomBookingEnabled: true, roomsVisibilityType: 'members' }, hasMembershipRoleRoomsAccess],
  [{ servicesEnabled: true, servicesVisibilityType: 'members' }, hasMembershipRoleShopAccess],
  [{ supportEnabled: true, supportVisibilityType: 'members' }, hasMembershipRoleSupportAccess],
  [{ visitorsEnabled: true, visitorsVisibilityType: 'members' }, hasMembershipRoleVisitorsAccess],
])('%j opens a feature to members', (settings, hasAccess) => {
  const organization = settings as Organization;
  expect(hasAccess('MEMBER_ROLE_TYPE', organization)).toBe(true);
  expect(hasAccess('MEMBER_NETWORK_ROLE_TYPE', organization)).toBe(false);
  expect(hasAccess('MEMBER_ROLE_TYPE', undefined)).toBe(false);
  for (const setting of Object.keys(settings)) {
    expect(hasAccess('MEMBER_ROLE_TYPE', { ...organization, [setting]: undefined })).toBe(false);
  }
});

test('a door system that is not connected opens nothing', () => {
  const organization = {
    brivoConnectionStatus: 'INTEGRATION_CONNECTION_STATUS_FAILED',
    brivoAccessVisibilityType: 'public',
  };
  expect(hasMembershipRoleAccessBrivoAccess('MEMBER_ROLE_TYPE', organization as Organization)).toBe(false);
});

test('the membership area requires a sign-in', () => {
  const organization = { membershipVisibilityType: 'public' } as Organization;
  expect(hasMembershipRoleMembershipAccess(undefined, organization, 'anna')).toBe(true);
  expect(hasMembershipRoleMembershipAccess(undefined, organization, undefined)).toBe(false);
});
