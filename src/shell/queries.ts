import { createContext, useContext } from 'react';
import useSWR from 'swr';

import { build } from '#/device/build';
import { formatName, formatUserName } from '#/rules/names';
import { fillPath } from '#/rules/paths';
import type { Organization } from '#/rules/records/locations';
import type { Company, Membership, MembershipRequest } from '#/rules/records/memberships';
import type { Network } from '#/rules/records/networks';
import type { RoleType } from '#/rules/records/roles';
import type { Account, User } from '#/rules/records/users';
import { compareTexts } from '#/rules/text-order';

import { fetchCached, useRequestCache, type ListAnswer } from './request-cache';
import { getStatus, makeNetworkFetchers } from './requests';

export const ACCOUNT_PATH = '/auth/v1.0/account';
export const MEMBERSHIPS_MY_PATH = '/memberships/v1.4/my';
export const COMPANIES_MY_PATH = '/companies/v1.0/my';
export const ORGANIZATIONS_PATH = '/organizations/v1.0';

type Memberships = ListAnswer<'memberships', Membership>;
type Companies = ListAnswer<'companies', Company>;
type Organizations = ListAnswer<'organizations', Organization>;
export type MembershipsMy = Memberships & ListAnswer<'membershipRequests', MembershipRequest>;

// Fallbacks are constants: a new object at each draw would count as new data.
const NO_MEMBERSHIPS_MY: MembershipsMy = { membershipRequests: [], memberships: [] };
const NO_MEMBERSHIPS: Memberships = { memberships: [] };
const NO_COMPANIES: Companies = { companies: [] };
const NO_ORGANIZATIONS: Organizations = { organizations: [] };

/** The signed-in member's account; null when signed out, nothing until the first answer. */
export function useAccount() {
  return useSWR<Account | null>(ACCOUNT_PATH, async (path: string) => {
    try {
      const account = (await fetchCached(path)) as Partial<Account>;
      // Only a refusal tells that nobody is signed in; the app then forgets what it knows of the member.
      if (!account.user) throw new Error('The account has no user.');
      return { ...account, user: account.user };
    } catch (error) {
      if (getStatus(error) === 401) return null;
      throw error;
    }
  });
}

export function useAccountUser(): User | undefined {
  return useAccount().data?.user;
}

/** Empty when signed out: the app's test for that. */
export function useAccountUserId(): string | undefined {
  return useAccountUser()?.id;
}

export function useAccountUserEmail(): string | undefined {
  return useAccountUser()?.email ?? undefined;
}

export function useAccountUserFullName(): string | undefined {
  const user = useAccountUser();
  return user && formatName(user.name, user.surname);
}

export function useAccountOnboardingSuccess(): boolean {
  const account = useAccount().data;
  return Boolean(account?.privacyConsentDate && account.termsConsentDate);
}

export function useSWRMembershipsMy() {
  return useSWR<MembershipsMy>(useAccountUserId() ? MEMBERSHIPS_MY_PATH : null, {
    fallbackData: NO_MEMBERSHIPS_MY,
  });
}

/** The member's membership at a location, of any type. */
export function useSWRMembershipInOrganization({ organizationId }: { organizationId: string }) {
  const query = useSWRMembershipsMy();
  return withResult(query, {
    membership: query.data?.memberships?.find(({ organizationRef }) => organizationRef === organizationId),
  });
}

export function useSWRMembershipTypeMemberInOrganization({ organizationId }: { organizationId: string }) {
  const query = useSWRMembershipsMy();
  return withResult(query, {
    membership: query.data?.memberships?.find(
      ({ organizationRef, type }) => type === 'member' && organizationRef === organizationId,
    ),
  });
}

/** The member's role at a location: empty for a visitor. */
export function useSWRMembershipRoleTypeInOrganization({ organizationId }: { organizationId: string }): {
  roleType?: RoleType;
} {
  return getRoleType(useSWRMembershipsMy().data?.memberships ?? [], organizationId);
}

/** The members of a location. */
export function useSWRMembershipsByOrganizationId({ organizationId }: { organizationId: string }) {
  return useSWR<Memberships>(fillPath('/memberships/v1.5', {}, { organizationRef: organizationId }), {
    fallbackData: NO_MEMBERSHIPS,
  });
}

/** The members of a location who have a user, by name. */
export function useSWRMembershipsWithUserByOrganizationId({ organizationId }: { organizationId: string }) {
  const query = useSWRMembershipsByOrganizationId({ organizationId });
  return withResult(query, { memberships: sortMembershipsByName(query.data?.memberships ?? []) });
}

export function useSWRCompaniesMy() {
  return useSWR<Companies>(useAccountUserId() ? COMPANIES_MY_PATH : null, {
    fallbackData: NO_COMPANIES,
  });
}

/** A company; until its own answer is there, as the location's cached company list has it. */
export function useSWRCompanyById({
  companyId,
  organizationId,
}: {
  companyId?: string;
  organizationId?: string;
}) {
  const { cache } = useRequestCache();
  const query = useSWR<{ company?: Company }>(
    companyId ? fillPath('/companies/v1.1/:companyId', { companyId }) : null,
  );
  const list = cache.get(fillPath('/companies/v1.0', {}, { organizationRef: organizationId }))?.data as
    | Companies
    | undefined;
  const company = query.data ? query.data.company : list?.companies?.find(({ id }) => id === companyId);
  return withResult(query, { company });
}

export function useSWROrganizations() {
  return useSWR<Organizations>(ORGANIZATIONS_PATH, { fallbackData: NO_ORGANIZATIONS });
}

/** Filled by `NetworkProviderNative`, below which everything can read it. */
export const NetworkContext = createContext<Network | null>(null);

/** The operator of this build. */
export function useNetwork(): Network {
  const network = useContext(NetworkContext);
  if (!network) throw new Error('The network is read above NetworkProviderNative.');
  return network;
}

/** Requests that change something, and reads that are no queries of the cache. */
export function useNetworkFetchers() {
  return makeNetworkFetchers(useNetwork().id);
}

export const useNetworkId = () => useNetwork().id;
export const useNetworkTitle = () => useNetwork().title;
export const useNetworkDomain = () => useNetwork().domain;

/** Whether phone numbers are asked for. */
export function useNetworkTwilioConnected(): boolean {
  return useNetwork().twilioConnectionStatus === 'INTEGRATION_CONNECTION_STATUS_CONNECTED';
}

/** Base of the network's web portal, to which payment paths are added. */
export function useNetworkPaymentUrl(): string {
  const { subdomain } = useNetwork();
  return build.urlPayment ?? `https://${subdomain}.${build.webDomain}`;
}

function getRoleType(memberships: Membership[], organizationId: string): { roleType?: RoleType } {
  const asMember = memberships.filter(({ type }) => type === 'member');
  const here = asMember.find(({ organizationRef }) => organizationRef === organizationId);
  if (here) return { roleType: here.roleType };
  return asMember.length > 0 ? { roleType: 'MEMBER_NETWORK_ROLE_TYPE' } : {};
}

function sortMembershipsByName(memberships: Membership[]): Membership[] {
  return memberships
    .filter(({ user }) => user)
    .map((membership) => ({
      membership,
      name: (formatUserName(membership.user) ?? '').toLowerCase(),
      date: membership.createDate ?? '',
    }))
    .sort((a, b) => compareTexts(a.name, b.name) || compareTexts(a.date, b.date))
    .map(({ membership }) => membership);
}

type QueryState = { error?: unknown; isLoading: boolean; isValidating: boolean };

// The cache watches which fields of a query a screen reads and redraws it for those alone, so they are handed
// on as they are read.
function withResult<Query extends QueryState & { mutate: unknown }, Result extends object>(
  query: Query,
  result: Result,
): Result & Pick<Query, 'error' | 'isLoading' | 'isValidating' | 'mutate'> {
  return {
    ...result,
    get error() {
      return query.error;
    },
    get isLoading() {
      return query.isLoading;
    },
    get isValidating() {
      return query.isValidating;
    },
    mutate: query.mutate,
  };
}
