import { useLocation } from '#/shell/position';
import { useSWRCompaniesMy, useSWRMembershipsMy, useSWROrganizations } from '#/shell/queries';
import { useSession } from '#/shell/session';

import { getMemberMemberships, useSelectorOrganizationsMy } from './home-locations';
import { useWidgets } from './queries';

export type Home = ReturnType<typeof useHome>;

export function useHome() {
  const { coords } = useLocation();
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

  const hasAnswered = ({ data, error }: { data?: object; error?: unknown }) => Boolean(data || error);

  return {
    user,
    organizations,
    membershipRequests,
    allMemberships,
    memberships,
    companies: companiesQuery.data?.companies ?? [],
    listed: useSelectorOrganizationsMy({ memberships, membershipRequests, organizations, coords }),
    areMembershipsKnown: user === null || membershipsQuery.data !== undefined,
    areCompaniesKnown: user === null || hasAnswered(companiesQuery),
    /** While false, the list would look as if signed out. */
    isReady: user === null || (user !== undefined && hasAnswered(membershipsQuery)),
    organizationsQuery,
    failed: [organizationsQuery, membershipsQuery].filter(({ error }) => error),
  };
}
