import { useEffect } from 'react';

import { useReFocusEffect } from '#/components/navigation';
import { usePullToRefresh } from '#/components/pull';
import type { Coordinates } from '#/device/position';
import { fillPath } from '#/rules/paths';
import type { Guide } from '#/rules/records/guides';
import type { DoorSystem, Lock } from '#/rules/records/locks';
import type { MembershipRequest } from '#/rules/records/memberships';
import { compareTitles } from '#/rules/text-order';
import { BADGES_PATH } from '#/shell/badges';
import { useEditRecords } from '#/shell/cached-records';
import { useNow } from '#/shell/clock';
import { useRefetchMoved } from '#/shell/families';
import { useNetworkFetchers, useQuietFetchers } from '#/shell/fetchers';
import type { ListAnswer } from '#/shell/pages';
import {
  COMPANIES_MY_PATH,
  MEMBERSHIPS_MY_PATH,
  ORGANIZATIONS_PATH,
  useAccountUserId,
} from '#/shell/queries';
import { useRecord } from '#/shell/records';
import { extendQuery, fetchForCache, useQuery, useRefetch, useRequestCache } from '#/shell/request-cache';

export function useGuides(organizationId: string) {
  const { data } = useQuery<ListAnswer<'guides', Guide>>(getGuidesPath(organizationId));
  return { guides: [...(data?.guides ?? [])].sort(compareTitles) };
}

export function useGuide({ guideId, organizationId }: { guideId: string; organizationId: string }) {
  return useRecord<Guide>({
    path: fillPath('/guides/v1.0/:guideId', { guideId }),
    name: 'guide',
    id: guideId,
    list: { path: getGuidesPath(organizationId), name: 'guides' },
    isHiddenByFailure: true,
  });
}

function getGuidesPath(organizationId: string): string {
  return fillPath('/guides/v1.0', {}, { organizationRef: organizationId });
}

export function useWifiNames({
  isConnected,
  organizationId,
}: {
  isConnected: boolean;
  organizationId: string;
}) {
  const path = fillPath(
    '/integrations/ironwifi/v1.0/networks_ssids',
    {},
    { organizationRef: organizationId },
  );
  return useQuery<ListAnswer<'ssids', string>>(isConnected ? path : null).data?.ssids ?? [];
}

const WIDGETS_PATH = '/widgets/v1.0';

export function useWidgets() {
  return useQuery<{ items?: { type?: string }[] }>(useAccountUserId() && WIDGETS_PATH);
}

export function useHomeRefresh() {
  const { mutate } = useRequestCache();
  const refetch = useRefetch();

  // `mutate` refetches only what a screen reads: while nobody is signed in, not the members' paths.
  useReFocusEffect(() => {
    for (const path of [WIDGETS_PATH, ORGANIZATIONS_PATH]) void mutate(path);
    // Later: after a purchase, the platform needs a moment to update these.
    const timer = setTimeout(() => {
      for (const path of [COMPANIES_MY_PATH, MEMBERSHIPS_MY_PATH]) void mutate(path);
    }, 2000);
    return () => clearTimeout(timer);
  });

  return usePullToRefresh(() =>
    Promise.all(
      [BADGES_PATH, MEMBERSHIPS_MY_PATH, WIDGETS_PATH, ORGANIZATIONS_PATH].map((path) => refetch(path)),
    ).catch((failure: unknown) => console.warn('The locations could not be refreshed:', failure)),
  );
}

type LockReading = Lock & { readAt?: number };
type Locks = ListAnswer<'locks', LockReading>;

const fetchLocks = async (path: string): Promise<Locks> => {
  const { locks } = await fetchForCache<Locks>(path);
  return { locks: locks?.map((lock) => ({ ...lock, readAt: Date.now() })) };
};

export function useLocks({ organizationId, system }: { organizationId: string; system: DoorSystem }) {
  const query = useQuery<Locks>(
    fillPath('/integrations/:system/v1.0/locks', { system }, { organizationRef: organizationId }),
    { fetcher: fetchLocks },
  );
  const { data, error, mutate } = query;
  const now = useNow();
  const { fetchNetworkDelete } = useNetworkFetchers();
  // After a failure, members at a door press again at once: refetches would delay that.
  const { fetchNetworkPost } = useQuietFetchers();

  // Doors lock again without notice.
  useEffect(() => {
    if (!data?.locks?.some(({ isUnlocked }) => isUnlocked)) return;
    const timer = setInterval(() => void mutate(), 15_000);
    return () => clearInterval(timer);
  }, [data, mutate]);

  return extendQuery(query, {
    // After a failed request, or a minute in a pocket, a door's state is unknown: it must not show as open.
    locks: (data?.locks ?? []).map((lock) =>
      error || now - (lock.readAt ?? 0) > 30_000 ? { ...lock, isUnlocked: false } : lock,
    ),
    async unlock({ id, organizationRef }: Lock, position?: Coordinates) {
      await fetchNetworkPost(
        fillPath('/integrations/:system/v1.0/locks/:id/unlock', { id, system }),
        { ...position, organizationRef },
        // Less than usual: while a door controller hangs, the member can't press again.
        { timeout: 30_000 },
      );
      const markUnlocked = (lock: LockReading) =>
        lock.id === id ? { ...lock, isUnlocked: true, readAt: Date.now() } : lock;
      await mutate((list) => list && { locks: list.locks?.map(markUnlocked) }, { revalidate: false });
    },
    async removeMobilePass() {
      await fetchNetworkDelete('/integrations/brivo/v1.0/access', { organizationId });
      void mutate();
    },
  });
}

export type Introduction = { comment: string; user: { name: string; surname: string } };

type RequestAnswer = { membershipRequest: MembershipRequest };

export function useJoinRequests() {
  const userRef = useAccountUserId();
  const refetchMoved = useRefetchMoved();
  const { addRecord, removeRecord, replaceRecord } = useEditRecords();
  const { fetchNetworkDelete, fetchNetworkPost, fetchNetworkPut } = useNetworkFetchers();

  const getPath = (id: string) => fillPath('/membership_requests/v1.0/:id', { id });

  return {
    async create(organizationRef: string | undefined, introduction: Introduction) {
      const { comment, user } = introduction;
      const body = { membershipRequest: { comment, organizationRef, userRef }, user };
      const { membershipRequest: created } = await fetchNetworkPost<RequestAnswer>(
        '/membership_requests/v1.1',
        body,
      );
      addRecord(MEMBERSHIPS_MY_PATH, 'membershipRequests', created);
      // The form can change the member's name.
      refetchMoved(['account']);
    },
    async update(request: MembershipRequest, introduction: Introduction) {
      const { comment, user } = introduction;
      const body = { membershipRequest: { ...request, comment }, user };
      const { membershipRequest: updated } = await fetchNetworkPut<RequestAnswer>(getPath(request.id), body);
      replaceRecord(MEMBERSHIPS_MY_PATH, 'membershipRequests', updated);
      refetchMoved(['account']);
    },
    async withdraw({ id }: MembershipRequest) {
      await fetchNetworkDelete(getPath(id));
      removeRecord(MEMBERSHIPS_MY_PATH, 'membershipRequests', id);
    },
  };
}
