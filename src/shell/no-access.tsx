import { PageBodyErrorNoPermission, PageBodyLoading, PageBodyLoginRequired } from '#/components/page-bodies';

import { useAccountUserId, useSWRMembershipsMy } from './queries';

/** In place of a location's page that the member's role does not open. */
export function PageBodyNoAccess() {
  const isSignedIn = !!useAccountUserId();
  const { error, isLoading } = useSWRMembershipsMy();
  if (!isSignedIn) return <PageBodyLoginRequired />;
  // The role is only known with the memberships: at a first start they are still on their way. After a failure
  // the cache tries again by itself, and the page stays.
  return isLoading && !error ? <PageBodyLoading /> : <PageBodyErrorNoPermission />;
}
