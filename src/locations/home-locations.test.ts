import { describe, expect, test } from 'vitest';

import type { Organization } from '#/rules/records/locations';
import type { Membership, MembershipRequest } from '#/rules/records/memberships';

import {
  getJoinableOrganizations,
  getOrganizationDistance,
  useSelectorOrganizationsMy,
} from './home-locations';

const at = (organizationRef: string): Membership & MembershipRequest => ({
  id: `at-${organizationRef}`,
  organizationRef,
  type: 'member',
});

const berlin = { latitude: 52.52, longitude: 13.405 };
const place = (title: string, fields: Partial<Organization> = {}): Organization => ({
  id: title,
  title,
  informationVisibilityType: 'public',
  ...fields,
});
const london = place('London', { location: { latitude: 51.5074, longitude: -0.1278 } });
const potsdam = place('Potsdam', { location: { latitude: 52.39, longitude: 13.06 } });
const nullIsland = place('Null Island', { location: { latitude: 0, longitude: 0 } });
const nowhere = place('Atlantis', { location: null });
const shared = place('Shared', { informationVisibilityType: 'networkMembers' });
const closed = place('Closed', { informationVisibilityType: 'members' });

describe('the locations of the home', () => {
  test.each([
    {
      who: 'a visitor: the public ones, by title',
      organizations: [shared, london, closed, nowhere],
      expected: ['Atlantis', 'London'],
    },
    {
      who: 'a member: the own one first, then what the network shares',
      organizations: [london, shared, closed],
      memberships: [at('Shared')],
      expected: ['Shared', 'London'],
    },
    {
      who: 'a member who has asked to join: between the own and the others',
      organizations: [london, shared, closed],
      memberships: [at('Shared')],
      membershipRequests: [at('Closed')],
      expected: ['Shared', 'Closed', 'London'],
    },
    {
      who: 'somebody with a position: the nearest first within each group, places without one last',
      organizations: [nowhere, nullIsland, london, potsdam, closed],
      memberships: [at('London'), at('Closed')],
      coords: berlin,
      expected: ['London', 'Closed', 'Potsdam', 'Null Island', 'Atlantis'],
    },
    {
      who: 'titles in small letters, by code unit',
      organizations: ['zeta', 'Écrin', 'Alpha'].map((title) => place(title)),
      expected: ['Alpha', 'zeta', 'Écrin'],
    },
  ])('$who', ({ organizations, memberships = [], membershipRequests = [], coords, expected }) => {
    const listed = useSelectorOrganizationsMy({ organizations, memberships, membershipRequests, coords });
    expect(listed.map(({ title }) => title)).toEqual(expected);
  });

  test('a distance is that of the great circle', () => {
    expect(getOrganizationDistance(berlin, london.location)).toBeCloseTo(931.6, 0);
    const [east, west] = [179, -179].map((longitude) => ({ latitude: 0, longitude }));
    expect(getOrganizationDistance(east, west)).toBeCloseTo(222.4, 1);
  });

  test('members can ask to join unless they joined or asked before', () => {
    const organizations = ['d', 'C', 'b', 'A'].map((title) =>
      place(title, { requestToJoinEnabled: title !== 'A' }),
    );
    const joinable = getJoinableOrganizations({
      organizations,
      memberships: [at('b')],
      membershipRequests: [],
    });
    expect(joinable.map(({ title }) => title)).toEqual(['C', 'd']);
  });
});
