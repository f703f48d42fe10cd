import { useState } from 'react';

import { useReFocusEffect } from '#/components/navigation';
import { BADGES_PATH } from '#/shell/badges';
import { useLocation } from '#/shell/position';
import {
  COMPANIES_MY_PATH,
  MEMBERSHIPS_MY_PATH,
  ORGANIZATIONS_PATH,
  useAccount,
  useSWRCompaniesMy,
  useSWRMembershipsMy,
  useSWROrganizations,
} from '#/shell/queries';
import { useRequestCache } from '#/shell/request-cache';

import { getMemberMemberships, useSelectorOrganizationsMy } from './home-locations';
import { WIDGETS_PATH } from './widget-entries';

export type Home = ReturnType<typeof useHome>;

/** What the home knows of the member and of the locations. */
export function useHome() {
  const { coords } = useLocation();
  const account = useAccount();
  const organizationsQuery = useSWROrganizations();
  const membershipsQuery = useSWRMembershipsMy();
  const companiesQuery = useSWRCompaniesMy();

  const organizations = organizationsQuery.data?.organizations ?? [];
  const membershipRequests = membershipsQuery.data?.membershipRequests ?? [];
  const allMemberships = membershipsQuery.data?.memberships ?? [];
  const memberships = getMemberMemberships(allMemberships);

  const { mutate } = organizationsQuery;

  return {
    user: account.data?.user,
    organizations,
    membershipRequests,
    allMemberships,
    /** Those that make the user a member of a location. */
    memberships,
    companies: companiesQuery.data?.companies ?? [],
    listed: useSelectorOrganizationsMy({ memberships, membershipRequests, organizations, coords }),
    error: organizationsQuery.error as unknown,
    isLoading: organizationsQuery.isLoading,
    /** Who the user is, and where a member, is known or could not be found out. */
    isUserKnown: [account, membershipsQuery, companiesQuery].every(
      ({ error, isLoading }) => !isLoading || error,
    ),
    loadOrganizations: () => void mutate(),
  };
}

/** Asks again for what the home shows: all of it when the member pulls, and in two steps on each return. */
export function useRefresh() {
  const { cache, mutate } = useRequestCache();
  const [isRefreshing, setIsRefreshing] = useState(false);

  // What only members have is not asked for while nobody is signed in: no query holds its path then.
  useReFocusEffect(() => {
    for (const path of [WIDGETS_PATH, ORGANIZATIONS_PATH]) void mutate(path);
    const timer = setTimeout(() => {
      for (const path of [COMPANIES_MY_PATH, MEMBERSHIPS_MY_PATH]) void mutate(path);
    }, 2000);
    return () => clearTimeout(timer);
  });

  const load = async (path: string) => {
    await mutate(path);
    // The cache keeps a failure to itself.
    const failure: unknown = cache.get(path)?.error;
    if (failure) throw failure;
  };
  const refresh = async () => {
    setIsRefreshing(true);
    try {
      await Promise.all([BADGES_PATH, MEMBERSHIPS_MY_PATH, WIDGETS_PATH, ORGANIZATIONS_PATH].map(load));
    } catch (failure) {
      console.warn('The locations could not be refreshed:', failure);
    }
    setIsRefreshing(false);
  };
  return { isRefreshing, refresh };
}
