import type { Membership, MembershipRequest } from '../../src/rules/records/memberships.ts';
import type { Firm } from './companies.ts';
import type { Days } from './days.ts';
import { findMainMember, type Person, type Place } from './people.ts';
import { createRandom } from './random.ts';

/** A membership as stored: people, companies and locations are only referred to. */
export type Seat = Omit<Membership, 'user' | 'organization'> & { userRef: string; createDate: string };

/** A request to join, as stored. */
export type Request = Pick<MembershipRequest, 'id' | 'comment'> & {
  organizationRef: string;
  companyRef: string | null;
  userRef: string;
  userRefCreator: string;
  /** Needs no review by the location's staff. */
  isApproved: boolean;
};

export function createMemberships(seed: string, places: Place[], companies: Firm[], days: Days): Seat[] {
  const random = createRandom(`${seed} memberships`);
  const managed = new Set<string>();
  return places.map(({ userId, organizationId, roleType }, index) => {
    const here = companies.filter(({ organizationRef }) => organizationRef === organizationId);
    // The first place is the main member's own; the next few are hers elsewhere and the staff's.
    const company = index === 0 ? here[0] : index > 6 && random.chance(0.6) ? random.pick(here) : undefined;
    const isManager = company !== undefined && !managed.has(company.id);
    if (isManager) managed.add(company.id);
    return {
      ...createSeat({
        id: `membership-${index + 1}`,
        userRef: userId,
        organizationRef: organizationId,
        companyRef: company?.id ?? null,
        createDate: days.daysAgo(random.between(2, 900)),
      }),
      // Some have only asked for a tour so far.
      type: index > 6 && random.chance(0.03) ? 'lead' : 'member',
      roleType,
      companyPermission: isManager ? 'USER_TEAM_ADMIN' : 'USER_TEAM_MEMBER',
      creditsBalance: index === 0 ? 24 : random.between(0, 40),
      dayPassesBalance: index === 0 ? 5 : random.between(0, 10),
    };
  });
}

/** A fresh membership: nothing bought, nothing owed. */
export function createSeat(
  seat: Pick<Seat, 'id' | 'userRef' | 'organizationRef' | 'companyRef' | 'createDate'>,
): Seat {
  return {
    type: 'member',
    roleType: 'MEMBER_ROLE_TYPE',
    companyPermission: 'USER_TEAM_MEMBER',
    legalName: '',
    taxId: '',
    billingAddress: '',
    businessAddress: {},
    altCurrency: null,
    billAutoChargeFailed: false,
    billBalanceToPay: 0,
    creditsBalance: 0,
    creditsBalanceExpiring: 0,
    dayPassesBalance: 0,
    dayPassesBalanceExpiring: 0,
    ...seat,
  };
}

/** The main member's company waits for one new colleague, and she herself for an answer from a third location. */
export function createMembershipRequests(people: Person[], seats: Seat[]): Request[] {
  const main = findMainMember(people);
  const seat = seats.find(({ userRef }) => userRef === main.user.id)!;
  const guest = people.find(
    ({ user }) =>
      !seats.some((other) => other.userRef === user.id && other.organizationRef === seat.organizationRef),
  )!;
  return [
    {
      id: 'request-1',
      organizationRef: seat.organizationRef,
      companyRef: seat.companyRef ?? null,
      userRef: guest.user.id,
      userRefCreator: main.user.id,
      isApproved: false,
      comment: '',
    },
    {
      id: 'request-2',
      organizationRef: 'dubai',
      companyRef: null,
      userRef: main.user.id,
      userRefCreator: main.user.id,
      isApproved: false,
      comment: 'Two weeks in March, to map the old town.',
    },
  ];
}
