import useSWR from 'swr';

import { isMessageUnreadByMe } from './chat-list';
import { useChats } from './chats';
import { useAccountUserId, useNetwork } from './queries';
import type { ListAnswer } from './request-cache';

export type NotificationBadgeType = 'activity' | 'benefit' | 'event' | 'product' | 'ticket' | 'visitRequest';

/** Something that the member has not seen yet. */
export type NotificationBadge = {
  type: NotificationBadgeType;
  organizationRef: string;
  activityRef?: string;
  ticketRef?: string;
  visitRequestRef?: string;
};

export const BADGES_PATH = '/notifications/badges/v1.0';

type Badges = ListAnswer<'badges', NotificationBadge>;

const NO_BADGES: Badges = { badges: [] };

export function useBadges() {
  return useSWR<Badges>(useAccountUserId() ? BADGES_PATH : null, {
    fallbackData: NO_BADGES,
  });
}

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
  return countLocationBadges(useBadges().data?.badges ?? []);
}

/** Posts and visit requests count each, tickets once however much happened on them. */
export function countLocationBadges(badges: NotificationBadge[]): number {
  const ofType = (type: NotificationBadgeType) => badges.filter((badge) => badge.type === type);
  const tickets = new Set(ofType('ticket').map(({ ticketRef }) => ticketRef));
  return ofType('activity').length + tickets.size + ofType('visitRequest').length;
}
