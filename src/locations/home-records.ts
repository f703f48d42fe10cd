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
  // Requested at once: their cards stand above the locations, and move them when they come later.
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
    /** Those that make the user a member of a location. */
    memberships,
    companies: companiesQuery.data?.companies ?? [],
    listed: useSelectorOrganizationsMy({ memberships, membershipRequests, organizations, coords }),
    /** Where the user is a member, or that nobody is signed in: else nothing is offered to newcomers. */
    areMembershipsKnown: user === null || membershipsQuery.data !== undefined,
    /** Before that, a member would see the locations as a visitor does. */
    isReady:
      user === null || (user !== undefined && hasAnswered(membershipsQuery) && hasAnswered(companiesQuery)),
    organizationsQuery,
    /** Which locations there are, and where the user is a member: without either, nobody knows what to show. */
    failed: [organizationsQuery, membershipsQuery].filter(({ error }) => error),
  };
}
