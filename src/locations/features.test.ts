import { expect, test } from 'vitest';

import type { Organization, RoleType } from '#/rules/records';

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

const all =
  'rooms desks offices parking equipment membership community feed events shop benefits visitors brivo kisi support';

test.each<[who: string, RoleType | undefined, Partial<Organization>, boxes: string]>([
  ['an administrator', 'ADMIN_ROLE_TYPE', {}, all],
  ['a member', 'MEMBER_ROLE_TYPE', {}, all],
  ['a member of another location', 'MEMBER_NETWORK_ROLE_TYPE', {}, 'rooms desks offices membership community feed events'],
  ['somebody signed in without a membership', undefined, {}, 'rooms desks membership events'],
  [
    'an administrator, where some features are off and some for administrators alone',
    'ADMIN_ROLE_TYPE',
    { ...Object.fromEntries(Object.keys(everythingOn).map((field) => [field, undefined])), id: 'x', title: 'X',
      equipmentEnabled: true, equipmentVisibilityType: 'members', communityVisibilityType: 'admins' },
    'equipment',
  ],
])('%s sees the right boxes, in order', (_who, roleType, changes, boxes) => {
  expect(getFeatures(roleType, { ...everythingOn, ...changes }, 'nora').join(' ')).toBe(boxes);
});

test('a visitor has no membership to look at', () => {
  expect(getFeatures(undefined, everythingOn, undefined).join(' ')).toBe('rooms desks events');
});
