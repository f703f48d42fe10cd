import { useEffect, useState } from 'react';

import { getLastPosition, type Coordinates } from '#/device/position';
import { useLocation } from '#/shell/position';
import { useSWRCompaniesMy, useSWRMembershipsMy, useSWROrganizations } from '#/shell/queries';
import { useSession } from '#/shell/session';

import { getMemberMemberships, useSelectorOrganizationsMy } from './home-locations';
import { useWidgets } from './queries';

export type Home = ReturnType<typeof useHome>;

export function useHome() {
  const coords = usePosition();
  const user = useSession();
  const organizationsQuery = useSWROrganizations();
  const membershipsQuery = useSWRMembershipsMy();
  const companiesQuery = useSWRCompaniesMy();
  // Requested early: late cards would push the locations down.
  useWidgets();

  const organizations = organizationsQuery.data?.organizations ?? [];
  const membershipRequests = membershipsQuery.data?.membershipRequests ?? [];
  const allMemberships = membershipsQuery.data?.memberships ?? [];
  const memberships = getMemberMemberships(allMemberships);
  const areMembershipsKnown = user === null || membershipsQuery.data !== undefined;
  const hasCompany = allMemberships.some(({ companyRef }) => companyRef);

  return {
    user,
    organizations,
    membershipRequests,
    allMemberships,
    memberships,
    companies: companiesQuery.data?.companies ?? [],
    listed: useSelectorOrganizationsMy({ memberships, membershipRequests, organizations, coords }),
    areMembershipsKnown,
    /** Without a company, the request for it may still run, or fail. */
    arePlansKnown: areMembershipsKnown && (!hasCompany || companiesQuery.data !== undefined),
    /** While false, the list would look as if signed out. */
    isReady: user === null || Boolean(user && (membershipsQuery.data || membershipsQuery.error)),
    organizationsQuery,
    failed: [organizationsQuery, membershipsQuery].filter(({ error }) => error),
  };
}

/** Begins with the last position: a fresh one takes seconds, and the locations would change places under a finger. */
function usePosition(): Coordinates | undefined {
  const { coords } = useLocation();
  const [last, setLast] = useState<Coordinates>();
  useEffect(() => {
    getLastPosition().then(setLast, (error: unknown) => console.warn('No last position:', error));
  }, []);
  return coords ?? last;
}
