import { getRoleAtLocation, hasMembershipVisibilityAccess } from '#/rules/access';
import type { Organization } from '#/rules/records/locations';
import type { Company, Membership, MembershipRequest } from '#/rules/records/memberships';
import { compareTitles } from '#/rules/text-order';

type Coordinates = { latitude: number; longitude: number };

type Own = {
  memberships: Membership[];
  membershipRequests: MembershipRequest[];
  organizations: Organization[];
};

/** Memberships of other types belong to leads, such as people who asked for a tour. */
export function getMemberMemberships(memberships: Membership[]): Membership[] {
  return memberships.filter(({ type }) => type === 'member');
}

/** Not only the member's own locations: all that the home lists, in its order. */
export function useSelectorOrganizationsMy({
  memberships,
  membershipRequests,
  organizations,
  coords,
}: Own & {
  /** Of type "member". */
  memberships: Membership[];
  coords?: Coordinates;
}): Organization[] {
  // Needed for memoisation: the compiler skips hooks that call no hook.
  'use memo';
  return organizations
    .map((organization) => {
      const membership = memberships.find(isAt(organization));
      const request = membershipRequests.find(isAt(organization));
      return {
        organization,
        isListed: request !== undefined || isOrganizationActive({ memberships, organization }),
        priority: getOrganizationPriority(membership, request),
        distance: getOrganizationDistance(coords, organization.location),
      };
    })
    .filter(({ isListed }) => isListed)
    .sort(
      (a, b) =>
        a.priority - b.priority || a.distance - b.distance || compareTitles(a.organization, b.organization),
    )
    .map(({ organization }) => organization);
}

/** False for a location that is listed only because the user asked to join it. */
export function isOrganizationActive({
  memberships,
  organization,
}: {
  /** Of type "member". */
  memberships: Membership[];
  organization: Organization;
}): boolean {
  const membership = memberships.find(isAt(organization));
  const role = getRoleAtLocation(membership, memberships.length > 0);
  return (
    membership !== undefined || hasMembershipVisibilityAccess(role, organization.informationVisibilityType)
  );
}

export function getOrganizationPriority(
  membership?: Membership,
  membershipRequest?: MembershipRequest,
): 1 | 2 | 3 {
  if (membership) return 1;
  return membershipRequest ? 2 : 3;
}

const EARTH_RADIUS = 6371;

/** In kilometres, or a huge number if a position is unknown. */
export function getOrganizationDistance(
  coords: Coordinates | null | undefined,
  location: Organization['location'],
): number {
  if (!coords || location?.latitude == null || location.longitude == null) return Number.MAX_SAFE_INTEGER;
  const from = { latitude: toRadians(coords.latitude), longitude: toRadians(coords.longitude) };
  const to = { latitude: toRadians(location.latitude), longitude: toRadians(location.longitude) };
  const a =
    Math.sin((to.latitude - from.latitude) / 2) ** 2 +
    Math.cos(from.latitude) * Math.cos(to.latitude) * Math.sin((to.longitude - from.longitude) / 2) ** 2;
  return EARTH_RADIUS * 2 * Math.atan2(Math.sqrt(a), Math.sqrt(1 - a));
}

export function getJoinableOrganizations({
  memberships,
  membershipRequests,
  organizations,
}: Own): Organization[] {
  return organizations
    .filter(
      (organization) =>
        organization.requestToJoinEnabled &&
        !memberships.some(isAt(organization)) &&
        !membershipRequests.some(isAt(organization)),
    )
    .sort(compareTitles);
}

/** Takes memberships of any type, not only "member". */
export function getSubscriber({
  companies,
  memberships,
  organizationId,
}: {
  companies: Company[];
  memberships: Membership[];
  organizationId: string;
}): { company?: Company; membership?: Membership } {
  const membership = memberships.find(({ organizationRef }) => organizationRef === organizationId);
  const company = membership?.companyRef
    ? companies.find(({ id }) => id === membership.companyRef)
    : undefined;
  return { company, membership };
}

export function hasSelfSignup({ chargeCardEnabled, planSelfSignupAvailable }: Organization): boolean {
  return Boolean(chargeCardEnabled && planSelfSignupAvailable);
}

export function isAt({ id }: Organization) {
  return ({ organizationRef }: { organizationRef?: string }) => organizationRef === id;
}

function toRadians(degrees: number): number {
  return (degrees * Math.PI) / 180;
}
