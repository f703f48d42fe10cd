import { createContext, useContext } from 'react';

import { build } from '#/device/build';
import { getRoleAtLocation } from '#/rules/access';
import { formatName, formatUserName } from '#/rules/names';
import { fillPath } from '#/rules/paths';
import type { Organization } from '#/rules/records/locations';
import type { Company, Membership, MembershipRequest } from '#/rules/records/memberships';
import type { Network } from '#/rules/records/networks';
import type { RoleType } from '#/rules/records/roles';
import type { Account, User } from '#/rules/records/users';
import { compareTexts } from '#/rules/text-order';

import type { ListAnswer } from './pages';
import { useRecord } from './records';
import { extendQuery, fetchForCache, useQuery } from './request-cache';
import { getStatus } from './requests';

export const ACCOUNT_PATH = '/auth/v1.0/account';
export const MEMBERSHIPS_MY_PATH = '/memberships/v1.4/my';
export const COMPANIES_MY_PATH = '/companies/v1.0/my';
export const ORGANIZATIONS_PATH = '/organizations/v1.0';

type Memberships = ListAnswer<'memberships', Membership>;
type MembershipsMy = Memberships & ListAnswer<'membershipRequests', MembershipRequest>;

/** The signed-in member's account; null when signed out, undefined while loading. */
export function useAccount() {
  return useQuery<Account | null>(ACCOUNT_PATH, { dedupingInterval: 10_000, fetcher: fetchAccount });
}

async function fetchAccount(path: string): Promise<Account | null> {
  try {
    return await fetchForCache<Account>(path, { cache: 'no-cache' });
  } catch (error) {
    if (getStatus(error) === 401) return null;
    throw error;
  }
}

export function useAccountUser(): User | undefined {
  return useAccount().data?.user;
}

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
  return useQuery<MembershipsMy>(useAccountUserId() && MEMBERSHIPS_MY_PATH);
}

export function useSWRMembershipInOrganization({ organizationId }: { organizationId: string }) {
  const query = useSWRMembershipsMy();
  const membership = query.data?.memberships?.find(
    ({ organizationRef }) => organizationRef === organizationId,
  );
  return extendQuery(query, {
    membership,
    isNewcomer: Boolean(query.data && !membership),
  });
}

export function useSWRMembershipTypeMemberInOrganization({ organizationId }: { organizationId: string }) {
  const query = useSWRMembershipsMy();
  return extendQuery(query, {
    membership: query.data?.memberships?.find(
      ({ organizationRef, type }) => type === 'member' && organizationRef === organizationId,
    ),
  });
}

export function useSWRMembershipRoleTypeInOrganization({ organizationId }: { organizationId: string }): {
  roleType?: RoleType;
} {
  const memberships = useSWRMembershipsMy().data?.memberships?.filter(({ type }) => type === 'member') ?? [];
  const membership = memberships.find(({ organizationRef }) => organizationRef === organizationId);
  return { roleType: getRoleAtLocation(membership, memberships.length > 0) };
}

export function useSWRMembershipsByOrganizationId({ organizationId }: { organizationId: string }) {
  return useQuery<Memberships>(fillPath('/memberships/v1.5', {}, { organizationRef: organizationId }));
}

export function useSWRMembershipsWithUserByOrganizationId({ organizationId }: { organizationId: string }) {
  const query = useSWRMembershipsByOrganizationId({ organizationId });
  const withUser = (query.data?.memberships ?? []).filter(({ user }) => user);
  return extendQuery(query, { memberships: sortMembershipsByName(withUser) });
}

export function useSWRCompaniesMy() {
  return useQuery<ListAnswer<'companies', Company>>(useAccountUserId() && COMPANIES_MY_PATH);
}

export function getCompanyPath(companyId: string): string {
  return fillPath('/companies/v1.1/:companyId', { companyId });
}

export function useSWRCompanyById({
  companyId,
  organizationId,
}: {
  companyId?: string;
  organizationId?: string;
}) {
  const query = useRecord<Company>({
    path: companyId ? getCompanyPath(companyId) : null,
    name: 'company',
    id: companyId ?? '',
    list: { path: fillPath('/companies/v1.0', {}, { organizationRef: organizationId }), name: 'companies' },
  });
  return extendQuery(query, { company: query.record });
}

export function useSWROrganizations() {
  // `LoadingNetwork` has just requested them.
  return useQuery<ListAnswer<'organizations', Organization>>(ORGANIZATIONS_PATH, {
    dedupingInterval: 10_000,
  });
}

export const NetworkContext = createContext<Network | null>(null);

export function useNetwork(): Network {
  const network = useContext(NetworkContext);
  if (!network) throw new Error('The network is read above NetworkProviderNative.');
  return network;
}

export const useNetworkId = () => useNetwork().id;
export const useNetworkTitle = () => useNetwork().title;
export const useNetworkDomain = () => useNetwork().domain;

/** Whether phone numbers must be international. */
export function useNetworkTwilioConnected(): boolean {
  return useNetwork().twilioConnectionStatus === 'INTEGRATION_CONNECTION_STATUS_CONNECTED';
}

export function useNetworkPaymentUrl(): string {
  const { subdomain } = useNetwork();
  return build.urlPayment ?? `https://${subdomain}.${build.webDomain}`;
}

export function sortMembershipsByName(memberships: Membership[]): Membership[] {
  return memberships
    .map((membership) => ({
      membership,
      name: (formatUserName(membership.user) ?? '').toLowerCase(),
      date: membership.createDate ?? '',
    }))
    .sort((a, b) => compareTexts(a.name, b.name) || compareTexts(a.date, b.date))
    .map(({ membership }) => membership);
}
