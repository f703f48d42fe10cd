import { useEffect, useEffectEvent } from 'react';

import { fillPath } from '#/rules/paths';
import type { NotificationBadge, NotificationBadgeType } from '#/rules/records/notifications';

import { useEditRecords } from './cached-records';
import { isMessageUnreadByMe } from './chat-list';
import { useChats } from './chats';
import { useNetworkFetchers } from './fetchers';
import type { ListAnswer } from './pages';
import { useAccountUserId, useNetwork } from './queries';
import { fetchLate, useQuery } from './request-cache';

export const BADGES_PATH = '/notifications/badges/v1.0';

type Badges = ListAnswer<'badges', NotificationBadge>;
type BadgeTest = (badge: NotificationBadge) => boolean;

/** What the member has not seen yet, at all locations. Screens read what the count on the app's icon has asked for. */
export function useBadges({ isAsked = false } = {}): NotificationBadge[] {
  const { data } = useQuery<Badges>(useAccountUserId() && BADGES_PATH, {
    fetcher: fetchLate,
    revalidateIfStale: isAsked,
  });
  return data?.badges ?? NO_BADGES;
}

const NO_BADGES: NotificationBadge[] = [];

export function useChatsBadgeNumber(): number {
  const { chatsEnabled } = useNetwork();
  const userRef = useAccountUserId();
  const { chats } = useChats();
  if (!chatsEnabled || !userRef) return 0;
  return chats.filter(
    ({ lastMessage, seenDateOwner }) =>
      lastMessage && isMessageUnreadByMe({ lastMessage, seenDateOwner, userRef }),
  ).length;
}

export function useLocationsBadgeNumber(): number {
  return countLocationBadges(useBadges({ isAsked: true }));
}

/** Posts and visit requests count each, tickets once however much happened on them. */
export function countLocationBadges(badges: NotificationBadge[]): number {
  const ofType = (type: NotificationBadgeType) => badges.filter((badge) => badge.type === type);
  const tickets = new Set(ofType('ticket').map(({ ticketRef }) => ticketRef));
  return ofType('activity').length + tickets.size + ofType('visitRequest').length;
}

/**
 * Tells the platform that the member has seen what a screen shows, and takes its badges away. Once for each opening,
 * and once more for each further `occasion`, such as a new answer. Nothing is told without a path, or for visitors.
 */
export function useMarkSeen(path: string | null | undefined, isSeen: BadgeTest, occasion?: unknown) {
  const userId = useAccountUserId();
  const dropBadges = useDropBadges();
  const { fetchNetworkPost } = useNetworkFetchers();
  const mark = useEffectEvent(async (seenPath: string) => {
    try {
      await fetchNetworkPost(seenPath);
      dropBadges(isSeen);
    } catch (error) {
      console.warn('It was not marked as seen:', error);
    }
  });
  useEffect(() => {
    if (path && userId) void mark(path);
  }, [occasion, path, userId]);
}

/** Takes badges out of the list, if it is there. */
export function useDropBadges() {
  const { editAnswer } = useEditRecords();
  return (isSeen: BadgeTest) => {
    drops.push({ at: Date.now(), isSeen });
    editAnswer<Badges>(BADGES_PATH, ({ badges, ...answer }) => ({
      ...answer,
      badges: badges?.filter((badge) => !isSeen(badge)),
    }));
  };
}

/** Asks, once for each opening of a screen, what is new of one type at a location. */
export function useRefreshBadges({
  organizationId,
  type,
}: {
  organizationId: string;
  type: NotificationBadgeType;
}) {
  const userId = useAccountUserId();
  const { editAnswer } = useEditRecords();
  const { fetchNetworkGet } = useNetworkFetchers();
  const refresh = useEffectEvent(async () => {
    const start = Date.now();
    try {
      const fresh = await fetchNetworkGet<Badges>(
        fillPath(BADGES_PATH, {}, { organizationRef: organizationId, type }),
      );
      const isSeenSince = (badge: NotificationBadge) =>
        drops.some(({ at, isSeen }) => at >= start && isSeen(badge));
      const isOther = (badge: NotificationBadge) =>
        badge.type !== type || badge.organizationRef !== organizationId;
      editAnswer<Badges>(BADGES_PATH, ({ badges, ...answer }) => ({
        ...answer,
        badges: [
          ...(badges ?? []).filter(isOther),
          ...(fresh?.badges ?? []).filter((badge) => !isSeenSince(badge)),
        ],
      }));
    } catch (error) {
      console.warn('What is new is unknown:', error);
    }
  });
  useEffect(() => {
    if (userId) void refresh();
  }, [organizationId, type, userId]);
}

// What was marked as seen while an answer was on its way, which may not know of it.
const drops: { at: number; isSeen: BadgeTest }[] = [];
