import type { ReactNode } from 'react';

import { HeaderForPages } from '#/components/headers';
import { PageBodySections, SectionMaxWidth } from '#/components/layout';
import { PageBodyLoading, PageBodyLoginRequired } from '#/components/page-bodies';
import type { User } from '#/rules/records/users';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { useSession } from '#/shell/session';

export function AccountPage({
  page,
  titleText,
  hasTitleSignedOut = true,
  children,
}: {
  page: string;
  titleText: string;
  hasTitleSignedOut?: boolean;
  children: (user: User) => ReactNode;
}) {
  const user = useSession();
  useTrackMixpanelPageViewedEvent({ page });
  return (
    <>
      <HeaderForPages titleText={user !== null || hasTitleSignedOut ? titleText : undefined} />
      {user === undefined && <PageBodyLoading />}
      {user === null && <PageBodyLoginRequired />}
      {user && children(user)}
    </>
  );
}

export function AccountPageSections({ children }: { children: ReactNode }) {
  return (
    <PageBodySections>
      <SectionMaxWidth>{children}</SectionMaxWidth>
    </PageBodySections>
  );
}
