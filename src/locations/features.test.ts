import { expect, test } from 'vitest';

import type { Organization } from '#/rules/records/locations';
import type { RoleType } from '#/rules/records/roles';

import { getFeatures } from './features';

const connected = 'INTEGRATION_CONNECTION_STATUS_CONNECTED';

const everythingOn: Organization = {
  id: 'berlin',
  title: 'Berlin',
  roomBookingEnabled: true,
  roomsVisibilityType: 'public',
  deskBookingEnabled: true,
  desksVisibilityType: 'public',
  officesEnabled: true,
  officesVisibilityType: 'networkMembers',
  parkingEnabled: true,
  parkingVisibilityType: 'members',
  equipmentEnabled: true,
  equipmentVisibilityType: 'members',
  membershipVisibilityType: 'public',
  communityVisibilityType: 'networkMembers',
  streamEnabled: true,
  streamVisibilityType: 'networkMembers',
  eventsEnabled: true,
  eventsVisibilityType: 'public',
  servicesEnabled: true,
  servicesVisibilityType: 'members',
  benefitsEnabled: true,
  benefitsVisibilityType: 'members',
  visitorsEnabled: true,
  visitorsVisibilityType: 'members',
  brivoConnectionStatus: connected,
  brivoAccessVisibilityType: 'members',
  kisiConnectionStatus: connected,
  kisiAccessVisibilityType: 'members',
  supportEnabled: true,
  supportVisibilityType: 'members',
};

const almostNothing: Organization = {
  id: 'sao-paulo',
  title: 'São Paulo',
  equipmentEnabled: true,
  equipmentVisibilityType: 'members',
  communityVisibilityType: 'admins',
};

const all =
  'rooms desks offices parking equipment membership community feed events shop benefits visitors brivo kisi support';

test.each<[who: string, RoleType | undefined, Organization, boxes: string]>([
  ['an administrator', 'ADMIN_ROLE_TYPE', everythingOn, all],
  ['a member', 'MEMBER_ROLE_TYPE', everythingOn, all],
  [
    'a member of another location',
    'MEMBER_NETWORK_ROLE_TYPE',
    everythingOn,
    'rooms desks offices membership community feed events',
  ],
  ['somebody without a membership', undefined, everythingOn, 'rooms desks membership events'],
  ['an administrator, where little is on', 'ADMIN_ROLE_TYPE', almostNothing, 'equipment'],
  ['a member of another location, where little is on', 'MEMBER_NETWORK_ROLE_TYPE', almostNothing, ''],
])('%s sees the right boxes, in order', (_who, roleType, organization, boxes) => {
  expect(getFeatures(roleType, organization, 'nora').join(' ')).toBe(boxes);
});

test('signed out, there is no membership box', () => {
  expect(getFeatures(undefined, everythingOn, undefined).join(' ')).toBe('rooms desks events');
});
