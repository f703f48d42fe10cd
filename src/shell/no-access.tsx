import type { ReactNode } from 'react';

import { PageBodyErrorNoPermission, PageBodyLoading, PageBodyLoginRequired } from '#/components/page-bodies';
import { PageBodyQuery } from '#/components/page-query';

import { useSWRMembershipsMy } from './queries';
import { useSession } from './session';

export function PageBodyNoAccess({ children = <PageBodyErrorNoPermission /> }: { children?: ReactNode }) {
  const user = useSession();
  const memberships = useSWRMembershipsMy();
  if (user === null) return <PageBodyLoginRequired />;
  if (!user) return <PageBodyLoading />;
  const isRoleKnown = memberships.data !== undefined;
  if (isRoleKnown) return children;
  return <PageBodyQuery query={memberships} errorText={{ id: 'YJX+r0', defaultMessage: "Couldn't load" }} />;
}
