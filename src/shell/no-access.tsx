import type { ReactNode } from 'react';

import { PageBodyErrorNoPermission, PageBodyLoading, PageBodyLoginRequired } from '#/components/page-bodies';
import { PageBodyQuery } from '#/components/page-query';

import { useSWRMembershipsMy } from './queries';
import { useSession } from './session';

/** Replaces a page that the member can't access. `children` replaces the text. */
export function PageBodyNoAccess({ children = <PageBodyErrorNoPermission /> }: { children?: ReactNode }) {
  const user = useSession();
  const memberships = useSWRMembershipsMy();
  if (user === null) return <PageBodyLoginRequired />;
  if (!user) return <PageBodyLoading />;
  // Without the memberships the role is unknown.
  const isRoleKnown = memberships.data !== undefined;
  if (isRoleKnown) return children;
  return <PageBodyQuery query={memberships} errorText={{ id: 'YJX+r0', defaultMessage: "Couldn't load" }} />;
}
