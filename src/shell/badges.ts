import { useEffect, useEffectEvent } from 'react';

import { fillPath } from '#/rules/paths';
import type { NotificationBadge, NotificationBadgeType } from '#/rules/records/notifications';

import { useEditRecords } from './cached-records';
import { isMessageUnreadByMe } from './chat-list';
import { useChats } from './chats';
import { useQuietFetchers } from './fetchers';
import type { ListAnswer } from './pages';
import { useAccountUserId, useNetwork } from './queries';
import { useQuery } from './request-cache';

export const BADGES_PATH = '/notifications/badges/v1.0';

type Badges = ListAnswer<'badges', NotificationBadge>;
type BadgeTest = (badge: NotificationBadge) => boolean;

export function useBadges({ refetches = false } = {}): NotificationBadge[] {
  const { data } = useQuery<Badges>(useAccountUserId() && BADGES_PATH, {
    revalidateIfStale: refetches,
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
  return countLocationBadges(useBadges({ refetches: true }));
}

export function countLocationBadges(badges: NotificationBadge[]): number {
  const ofType = (type: NotificationBadgeType) => badges.filter((badge) => badge.type === type);
  const tickets = new Set(ofType('ticket').map(({ ticketRef }) => ticketRef));
  return ofType('activity').length + tickets.size + ofType('visitRequest').length;
}

/** Marks what a screen shows as seen: on mount, and again when `occasion` changes. */
export function useMarkSeen(path: string | null | undefined, isSeen: BadgeTest, occasion?: unknown) {
  const userId = useAccountUserId();
  const dropBadges = useDropBadges();
  const { fetchNetworkPost } = useQuietFetchers();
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

export function useDropBadges() {
  const { editAnswer } = useEditRecords();
  return (isSeen: BadgeTest) => {
    editAnswer<Badges>(BADGES_PATH, ({ badges, ...answer }) => ({
      ...answer,
      badges: badges?.filter((badge) => !isSeen(badge)),
    }));
  };
}

export function useRefreshBadges({
  organizationId,
  type,
}: {
  organizationId: string;
  type: NotificationBadgeType;
}) {
  const userId = useAccountUserId();
  const { editAnswer } = useEditRecords();
  const { fetchNetworkGet } = useQuietFetchers();
  const refresh = useEffectEvent(async () => {
    try {
      const fresh = await fetchNetworkGet<Badges>(
        fillPath(BADGES_PATH, {}, { organizationRef: organizationId, type }),
      );
      const isOther = (badge: NotificationBadge) =>
        badge.type !== type || badge.organizationRef !== organizationId;
      editAnswer<Badges>(BADGES_PATH, ({ badges, ...answer }) => ({
        ...answer,
        badges: [...(badges ?? []).filter(isOther), ...(fresh?.badges ?? [])],
      }));
    } catch (error) {
      console.warn('What is new is unknown:', error);
    }
  });
  useEffect(() => {
    if (userId) void refresh();
  }, [organizationId, type, userId]);
}
