import type { Membership, MembershipRequest } from '../../src/rules/records/memberships.ts';
import { findEmployer, MAIN_COMPANY_ID } from './companies.ts';
import type { Days } from './days.ts';
import { MAIN_MEMBER_ID, type Place } from './people.ts';
import type { StoredSubscription } from './plans.ts';
import { createRandom } from './random.ts';

export type StoredMembership = Omit<Membership, 'user' | 'organization' | 'subscription'> & {
  userRef: string;
  createDate: string;
  subscription?: StoredSubscription;
};

export type StoredMembershipRequest = Pick<MembershipRequest, 'id' | 'comment'> & {
  organizationRef: string;
  companyRef: string | null;
  userRef: string;
  userRefCreator: string;
  isApproved: boolean;
};

export function makeMembership(fields: Partial<StoredMembership> = {}): StoredMembership {
  return {
    id: 'membership-new',
    userRef: MAIN_MEMBER_ID,
    organizationRef: 'london',
    companyRef: null,
    createDate: new Date().toISOString(),
    type: 'member',
    roleType: 'MEMBER_ROLE_TYPE',
    companyPermission: 'USER_TEAM_MEMBER',
    legalName: '',
    taxId: '',
    billingAddress: '',
    businessAddress: {},
    altCurrency: null,
    creditsBalance: 0,
    creditsBalanceExpiring: 0,
    dayPassesBalance: 0,
    dayPassesBalanceExpiring: 0,
    ...fields,
  };
}

export function createMemberships(places: Place[], days: Days): StoredMembership[] {
  return places.map(({ userId, organizationId, roleType }) => {
    const id = `membership-${userId.replace('user-', '')}-${organizationId}`;
    const random = createRandom(id);
    const seat = makeMembership({
      id,
      userRef: userId,
      organizationRef: organizationId,
      roleType,
      createDate: days.daysAgo(random.between(2, 900)),
      creditsBalance: random.between(0, 40),
      dayPassesBalance: random.between(0, 10),
    });
    if (userId === MAIN_MEMBER_ID) return { ...seat, ...MAIN_MEMBER[organizationId] };
    // No company at a second location.
    const employer = userId.startsWith(`user-${organizationId}-`) ? findEmployer(userId) : undefined;
    return {
      ...seat,
      companyRef: employer?.companyRef ?? null,
      companyPermission: employer?.isManager ? 'USER_TEAM_ADMIN' : 'USER_TEAM_MEMBER',
      // Leads have only asked for a tour.
      type:
        employer === undefined && roleType === 'MEMBER_ROLE_TYPE' && random.chance(0.05) ? 'lead' : 'member',
    };
  });
}

/** Indexed, because one response can need the memberships of thousands of people. */
export function findMemberships(seats: StoredMembership[], userId: string | undefined): StoredMembership[] {
  let known = seatsByUser.get(seats);
  // Comparing the length is enough: memberships are only added, and never change their user.
  if (known?.size !== seats.length) {
    known = { size: seats.length, byUser: new Map() };
    for (const seat of seats) {
      const others = known.byUser.get(seat.userRef);
      if (others) others.push(seat);
      else known.byUser.set(seat.userRef, [seat]);
    }
    seatsByUser.set(seats, known);
  }
  return known.byUser.get(userId ?? '') ?? [];
}

const seatsByUser = new WeakMap<
  StoredMembership[],
  { size: number; byUser: Map<string, StoredMembership[]> }
>();

export function createMembershipRequests(): StoredMembershipRequest[] {
  return [
    {
      id: 'request-ingrid',
      organizationRef: 'london',
      companyRef: MAIN_COMPANY_ID,
      userRef: 'user-ingrid',
      userRefCreator: MAIN_MEMBER_ID,
      isApproved: false,
      comment: '',
    },
    {
      id: 'request-nora-dubai',
      organizationRef: 'dubai',
      companyRef: null,
      userRef: MAIN_MEMBER_ID,
      userRefCreator: MAIN_MEMBER_ID,
      isApproved: false,
      comment: 'Two weeks in March, to map the old town.',
    },
  ];
}

const MAIN_MEMBER: Record<string, Partial<StoredMembership>> = {
  london: {
    companyRef: MAIN_COMPANY_ID,
    companyPermission: 'USER_TEAM_ADMIN',
    creditsBalance: 24,
    creditsBalanceExpiring: 6.5,
    dayPassesBalance: 5,
    dayPassesBalanceExpiring: 3,
  },
  berlin: { creditsBalance: 12, dayPassesBalance: 2 },
};
