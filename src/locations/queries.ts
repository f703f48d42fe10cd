import { useEffect, useState } from 'react';

import { useReFocusEffect } from '#/components/navigation';
import type { Coordinates } from '#/device/position';
import { fillPath } from '#/rules/paths';
import type { Guide } from '#/rules/records/guides';
import type { DoorSystem, Lock } from '#/rules/records/locks';
import type { MembershipRequest } from '#/rules/records/memberships';
import { compareTexts } from '#/rules/text-order';
import { BADGES_PATH } from '#/shell/badges';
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
import { useQuery, useRequestCache } from '#/shell/request-cache';

/** The guides of a location that the member may see, by title. None while they load, or when that fails. */
export function useGuides(organizationId: string): Guide[] {
  const { data } = useQuery<ListAnswer<'guides', Guide>>(getGuidesPath(organizationId));
  const getTitle = ({ title }: Guide) => (title ?? '').toLowerCase();
  return [...(data?.guides ?? [])].sort((a, b) => compareTexts(getTitle(a), getTitle(b)));
}

export function useGuide({ guideId, organizationId }: { guideId: string; organizationId: string }) {
  return useRecord<Guide>({
    path: fillPath('/guides/v1.0/:guideId', { guideId }),
    name: 'guide',
    id: guideId,
    list: { path: getGuidesPath(organizationId), name: 'guides' },
  });
}

function getGuidesPath(organizationId: string): string {
  return fillPath('/guides/v1.0', {}, { organizationRef: organizationId });
}

/** Names of the wireless networks that a location's network service adds to its own. */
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

export const WIDGETS_PATH = '/widgets/v1.0';

/** What is next for the member. */
export function useWidgets() {
  return useQuery<{ items?: { type?: string }[] }>(useAccountUserId() && WIDGETS_PATH);
}

/** Asks again for what the home shows: all of it when the member pulls, and in two steps on each return. */
export function useHomeRefresh() {
  const { cache, mutate } = useRequestCache();
  const [isRefreshing, setIsRefreshing] = useState(false);

  // What only members have is not asked for while nobody is signed in: no query holds its path then.
  useReFocusEffect(() => {
    for (const path of [WIDGETS_PATH, ORGANIZATIONS_PATH]) void mutate(path);
    const timer = setTimeout(() => {
      for (const path of [COMPANIES_MY_PATH, MEMBERSHIPS_MY_PATH]) void mutate(path);
    }, 2000);
    return () => clearTimeout(timer);
  });

  const load = async (path: string) => {
    await mutate(path);
    // The cache keeps a failure to itself.
    const failure: unknown = cache.get(path)?.error;
    if (failure) throw failure;
  };
  const refresh = async () => {
    setIsRefreshing(true);
    try {
      await Promise.all([BADGES_PATH, MEMBERSHIPS_MY_PATH, WIDGETS_PATH, ORGANIZATIONS_PATH].map(load));
    } catch (failure) {
      console.warn('The locations could not be refreshed:', failure);
    }
    setIsRefreshing(false);
  };
  return { isRefreshing, refresh };
}

export function useLocks({ organizationId, system }: { organizationId: string; system: DoorSystem }) {
  const query = useQuery<ListAnswer<'locks', Lock>>(
    fillPath('/integrations/:system/v1.0/locks', { system }, { organizationRef: organizationId }),
  );
  const { data, mutate } = query;
  const { fetchNetworkDelete, fetchNetworkPost } = useNetworkFetchers();

  // Doors close by themselves, and nobody tells the app.
  useEffect(() => {
    if (!data?.locks?.some(({ isUnlocked }) => isUnlocked)) return;
    const timer = setInterval(() => void mutate(), 15_000);
    return () => clearInterval(timer);
  }, [data, mutate]);

  return {
    locks: data?.locks ?? [],
    error: query.error,
    isLoading: query.isLoading,
    refresh: () => mutate(),
    async unlock({ id, organizationRef }: Lock, position?: Coordinates) {
      // A door whose controller hangs never answers, and the member still stands before it.
      const patience = new AbortController();
      setTimeout(() => patience.abort(), 30_000);
      await fetchNetworkPost(
        fillPath('/integrations/:system/v1.0/locks/:id/unlock', { id, system }),
        { ...position, organizationRef },
        { signal: patience.signal },
      );
      const markUnlocked = (lock: Lock) => (lock.id === id ? { ...lock, isUnlocked: true } : lock);
      await mutate((list) => list && { locks: list.locks?.map(markUnlocked) }, { revalidate: false });
    },
    /** Takes the member's right to open doors back from another application. */
    async removeMobilePass() {
      await fetchNetworkDelete('/integrations/brivo/v1.0/access', { organizationId });
      await mutate();
    },
  };
}

type RequestAnswer = { membershipRequest: MembershipRequest };

/** Requests to join a location. Each outcome goes into the member's cached ones, which are not asked for again. */
export function useJoinRequests() {
  const { mutate } = useRequestCache();
  const { fetchNetworkDelete, fetchNetworkPost, fetchNetworkPut } = useNetworkFetchers();
  const change = <Answer>(
    request: Promise<Answer>,
    getRequests: (requests: MembershipRequest[], answer: Answer) => MembershipRequest[],
  ) =>
    mutate<MembershipsMy | undefined, Answer>(MEMBERSHIPS_MY_PATH, request, {
      populateCache: (answer, my) =>
        my && { ...my, membershipRequests: getRequests(my.membershipRequests ?? [], answer) },
      revalidate: false,
    });
  const getPath = ({ id }: MembershipRequest) => fillPath('/membership_requests/v1.0/:id', { id });

  return {
    create: (body: object) =>
      change(fetchNetworkPost<RequestAnswer>('/membership_requests/v1.1', body), (requests, answer) => [
        ...requests,
        answer.membershipRequest,
      ]),
    update: (request: MembershipRequest, body: object) =>
      change(fetchNetworkPut<RequestAnswer>(getPath(request), body), (requests, { membershipRequest }) =>
        requests.map((other) => (other.id === membershipRequest.id ? membershipRequest : other)),
      ),
    withdraw: (request: MembershipRequest) =>
      change(fetchNetworkDelete(getPath(request)), (requests) =>
        requests.filter(({ id }) => id !== request.id),
      ),
  };
}
