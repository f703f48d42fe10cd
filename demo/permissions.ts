import { getCookie } from 'hono/cookie';

import type { RoleType, VisibilityType } from '../src/rules/records/roles.ts';
import type { Call } from './family.ts';
import { Refusal, requireFound } from './refusals.ts';
import type { Location } from './world/locations.ts';
import { findMemberships } from './world/memberships.ts';
import type { Person } from './world/people.ts';
import type { World } from './world/world.ts';

export const SESSION_COOKIE = 'lantern_session';

export function getCaller(c: Call): Person | undefined {
  const userId = c.env.network.sessions.get(getCookie(c, SESSION_COOKIE) ?? '');
  return c.env.world.people.find(({ user }) => user.id === userId);
}

export function requireCaller(c: Call): Person {
  const person = getCaller(c);
  if (person === undefined) throw new Refusal(401, undefined, 'Sign in first.');
  return person;
}

export function requireFeature(c: Call, organizationId: string, feature: Feature): Location {
  const location = requireFound(
    c.env.world.organizations.find(({ id }) => id === organizationId),
    'The location',
  );
  const isOn = SWITCHES[feature];
  if (isOn !== undefined && !isOn(location)) throw permissionError();
  requireVisible(c, location.id, location[`${feature}VisibilityType`]);
  return location;
}

/** Responds with 403, not 401, even if signing in would help. */
export function requireVisible(
  c: Call,
  organizationId: string,
  visibility: VisibilityType | undefined,
): void {
  if (!isVisible(c.env.world, getCaller(c), organizationId, visibility)) throw permissionError();
}

export function isVisible(
  world: World,
  person: Person | undefined,
  organizationId: string,
  visibility: VisibilityType | undefined,
): boolean {
  if (visibility === 'public') return true;
  const role = roleAt(world, person, organizationId);
  if (role === 'ADMIN_ROLE_TYPE') return true;
  if (visibility === 'members') return role === 'MEMBER_ROLE_TYPE';
  return visibility === 'networkMembers' && role !== undefined;
}

export function roleAt(
  world: World,
  person: Person | undefined,
  organizationId: string,
): RoleType | undefined {
  const own = findMemberships(world.memberships, person?.user.id).filter(({ type }) => type === 'member');
  const here = own.find(({ organizationRef }) => organizationRef === organizationId);
  return here?.roleType ?? (own.length > 0 ? 'MEMBER_NETWORK_ROLE_TYPE' : undefined);
}

export function permissionError(): Refusal {
  return new Refusal(403, 'EXCEPTION_USER_HAS_NO_PERMISSION');
}

type Feature = keyof Location extends infer Key
  ? Key extends `${infer Name}VisibilityType`
    ? Name
    : never
  : never;

const SWITCHES: Partial<Record<Feature, (location: Location) => boolean | undefined>> = {
  benefits: (location) => location.benefitsEnabled,
  brivoAccess: (location) => location.brivoConnectionStatus === 'INTEGRATION_CONNECTION_STATUS_CONNECTED',
  desks: (location) => location.deskBookingEnabled,
  equipment: (location) => location.equipmentEnabled,
  events: (location) => location.eventsEnabled,
  kisiAccess: (location) => location.kisiConnectionStatus === 'INTEGRATION_CONNECTION_STATUS_CONNECTED',
  offices: (location) => location.officesEnabled,
  parking: (location) => location.parkingEnabled,
  rooms: (location) => location.roomBookingEnabled,
  services: (location) => location.servicesEnabled,
  stream: (location) => location.streamEnabled,
  streamComments: (location) => location.streamEnabled,
  support: (location) => location.supportEnabled,
  visitors: (location) => location.visitorsEnabled,
};
