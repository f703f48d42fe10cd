import { useEffect, useState } from 'react';

import { useLocation } from '#/shell/position';
import { useSWRCompaniesMy, useSWRMembershipsMy, useSWROrganizations } from '#/shell/queries';
import { useSession } from '#/shell/session';

import { getMemberMemberships, useSelectorOrganizationsMy } from './home-locations';
import { useWidgets } from './queries';

export type Home = ReturnType<typeof useHome>;

/** What the home knows of the member and of the locations. */
export function useHome() {
  const { coords } = useLocation();
  const user = useSession();
  const organizationsQuery = useSWROrganizations();
  const membershipsQuery = useSWRMembershipsMy();
  const companiesQuery = useSWRCompaniesMy();
  const widgets = useWidgets();

  const organizations = organizationsQuery.data?.organizations ?? [];
  const membershipRequests = membershipsQuery.data?.membershipRequests ?? [];
  const allMemberships = membershipsQuery.data?.memberships ?? [];
  const memberships = getMemberMemberships(allMemberships);

  const hasAnswered = ({ data, error }: { data?: object; error?: unknown }) => Boolean(data || error);
  const isUserKnown =
    user === null || (user !== undefined && hasAnswered(membershipsQuery) && hasAnswered(companiesQuery));
  const hasWaited = useHasWaited(isUserKnown);

  return {
    user,
    organizations,
    membershipRequests,
    allMemberships,
    /** Those that make the user a member of a location. */
    memberships,
    companies: companiesQuery.data?.companies ?? [],
    listed: useSelectorOrganizationsMy({ memberships, membershipRequests, organizations, coords }),
    /** Where the user is a member, or that nobody is signed in: else nothing is offered to newcomers. */
    areMembershipsKnown: user === null || membershipsQuery.data !== undefined,
    /** Whatever comes later would move the locations under the finger. */
    isReady: isUserKnown && (user === null || hasAnswered(widgets) || hasWaited),
    organizationsQuery,
    /** Which locations there are, and where the user is a member: without either, nobody knows what to show. */
    failed: [organizationsQuery, membershipsQuery].filter(({ error }) => error),
  };
}

/** The cards above the locations are waited for, but not as long as the locations themselves. */
function useHasWaited(isWaiting: boolean): boolean {
  const [hasWaited, setHasWaited] = useState(false);
  useEffect(() => {
    if (!isWaiting) return;
    const timer = setTimeout(() => setHasWaited(true), 1000);
    return () => {
      clearTimeout(timer);
      setHasWaited(false);
    };
  }, [isWaiting]);
  return hasWaited;
}
