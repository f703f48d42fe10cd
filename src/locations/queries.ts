import { useEffect } from 'react';

import { useReFocusEffect } from '#/components/navigation';
import { usePullToRefresh } from '#/components/pull';
import type { Coordinates } from '#/device/position';
import { fillPath } from '#/rules/paths';
import type { Guide } from '#/rules/records/guides';
import type { DoorSystem, Lock } from '#/rules/records/locks';
import type { MembershipRequest } from '#/rules/records/memberships';
import { isSameText } from '#/rules/same-text';
import { compareTitles } from '#/rules/text-order';
import { BADGES_PATH } from '#/shell/badges';
import { useEditRecords } from '#/shell/cached-records';
import { useNetworkFetchers } from '#/shell/fetchers';
import type { ListAnswer } from '#/shell/pages';
import {
  COMPANIES_MY_PATH,
  MEMBERSHIPS_MY_PATH,
  ORGANIZATIONS_PATH,
  useAccountUserId,
  type MembershipsMy,
} from '#/shell/queries';
import { useRecord } from '#/shell/records';
import { extendQuery, fetchCached, useQuery, useRefetch, useRequestCache } from '#/shell/request-cache';
import { getStatus } from '#/shell/requests';
import { useSendOnce } from '#/shell/sending';

/** The location's guides, by title. Empty while loading or after a failure. */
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

/** Names of further wireless networks, from the location's network service. */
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

/** The home's cards. */
export function useWidgets() {
  return useQuery<{ items?: { type?: string }[] }>(useAccountUserId() && WIDGETS_PATH);
}

/** Refetches the home: all of it on a pull, and in two steps on each return. */
export function useHomeRefresh() {
  const { cache, mutate } = useRequestCache();
  const refetch = useRefetch();

  // Signed out, requests for members have no entry in the cache, so they are not refetched.
  useReFocusEffect(() => {
    for (const path of [WIDGETS_PATH, ORGANIZATIONS_PATH]) void mutate(path);
    if (cache.get(BADGES_PATH)?.error) void mutate(BADGES_PATH);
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

export function useLocks({ organizationId, system }: { organizationId: string; system: DoorSystem }) {
  const path = fillPath('/integrations/:system/v1.0/locks', { system }, { organizationRef: organizationId });
  // Fails early: after an error, no door shows as open.
  const query = useQuery<ListAnswer<'locks', Lock>>(path, {
    fetcher: () => fetchCached(path, { timeout: 15_000 }),
  });
  const { data, error, mutate } = query;
  const { doOnce } = useSendOnce();
  const { fetchNetworkDelete, fetchNetworkGet, fetchNetworkPost } = useNetworkFetchers();

  // Doors lock again without notice.
  useEffect(() => {
    if (!data?.locks?.some(({ isUnlocked }) => isUnlocked)) return;
    const timer = setInterval(() => void mutate(), 15_000);
    return () => clearInterval(timer);
  }, [data, mutate]);

  return extendQuery(query, {
    locks: (data?.locks ?? []).map((lock) => (error ? { ...lock, isUnlocked: false } : lock)),
    /** Without `sendOnce`: the member can press again, and unlocking twice does no harm. */
    async unlock({ id, organizationRef }: Lock, position?: Coordinates) {
      await fetchNetworkPost(
        fillPath('/integrations/:system/v1.0/locks/:id/unlock', { id, system }),
        { ...position, organizationRef },
        // A hanging door controller never responds.
        { timeout: 30_000 },
      ).catch((failure: unknown) => {
        // The door may be open anyway.
        void mutate();
        throw failure;
      });
      const markUnlocked = (lock: Lock) => (lock.id === id ? { ...lock, isUnlocked: true } : lock);
      await mutate((list) => list && { locks: list.locks?.map(markUnlocked) }, { revalidate: false });
    },
    /** Removes the member's pass from another application. */
    removeMobilePass: () =>
      doOnce({
        what: { mobilePass: organizationId },
        send: () => fetchNetworkDelete('/integrations/brivo/v1.0/access', { organizationId }),
        isDone: () =>
          fetchNetworkGet(path).then(
            () => true,
            (failure: unknown) => {
              if (!isMobilePassElsewhere(failure)) throw failure;
              return false;
            },
          ),
        moves: ['locks'],
      }),
  });
}

/** Brivo allows a pass in one application at a time. */
export function isMobilePassElsewhere(error: unknown): boolean {
  return getStatus(error) === 409;
}

/** The applicant's name and comment. */
export type Introduction = { comment: string; user: { name: string; surname: string } };

type RequestAnswer = { membershipRequest?: MembershipRequest } | null;

/** Changes requests to join, also in the cached memberships. */
export function useJoinRequests() {
  const userRef = useAccountUserId();
  const { doOnce, sendOnce } = useSendOnce();
  const { addRecord, removeRecord, replaceRecord } = useEditRecords();
  const { fetchNetworkDelete, fetchNetworkGet, fetchNetworkPost, fetchNetworkPut } = useNetworkFetchers();

  const getPath = (id: string) => fillPath('/membership_requests/v1.0/:id', { id });
  const findRequest = async (isIt: (request: MembershipRequest) => boolean) =>
    (await fetchNetworkGet<MembershipsMy>(MEMBERSHIPS_MY_PATH)).membershipRequests?.find(isIt);
  const isToldIn = (request: MembershipRequest, { comment, user }: Introduction) =>
    isSameText(request.comment, comment) &&
    isSameText(request.user?.name, user.name) &&
    isSameText(request.user?.surname, user.surname);

  return {
    async create(organizationRef: string | undefined, introduction: Introduction) {
      const { comment, user } = introduction;
      const body = { membershipRequest: { comment, organizationRef, userRef }, user };
      const created = await sendOnce({
        what: body,
        send: async () =>
          (await fetchNetworkPost<RequestAnswer>('/membership_requests/v1.1', body))?.membershipRequest,
        find: () =>
          findRequest(
            (request) => request.organizationRef === organizationRef && isToldIn(request, introduction),
          ),
        // The request can change the member's name.
        moves: ['account'],
      });
      addRecord(MEMBERSHIPS_MY_PATH, 'membershipRequests', created);
    },
    async update(request: MembershipRequest, introduction: Introduction) {
      const { comment, user } = introduction;
      const body = { membershipRequest: { ...request, comment }, user };
      const updated = await sendOnce({
        what: body,
        send: async () =>
          (await fetchNetworkPut<RequestAnswer>(getPath(request.id), body))?.membershipRequest,
        find: () => findRequest((other) => other.id === request.id && isToldIn(other, introduction)),
        // The request can change the member's name.
        moves: ['account'],
      });
      replaceRecord(MEMBERSHIPS_MY_PATH, 'membershipRequests', updated);
    },
    async withdraw({ id }: MembershipRequest) {
      await doOnce({
        what: { withdrawn: id },
        send: () => fetchNetworkDelete(getPath(id)),
        isDone: async () => !(await findRequest((other) => other.id === id)),
        moves: [],
      });
      removeRecord(MEMBERSHIPS_MY_PATH, 'membershipRequests', id);
    },
  };
}
