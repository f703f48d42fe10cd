import { PageBodyErrorNoPermission } from '#/components/page-bodies';
import { PageBodyNoAccess } from '#/shell/no-access';
import { useSession } from '#/shell/session';

/** Signing in would not open the feed to every visitor, so none is asked to. */
export function PageBodyNoFeed() {
  return useSession() === null ? <PageBodyErrorNoPermission /> : <PageBodyNoAccess />;
}
