export type NotificationBadgeType = 'activity' | 'benefit' | 'event' | 'product' | 'ticket' | 'visitRequest';

/** Something that the member has not seen yet. */
export type NotificationBadge = {
  type: NotificationBadgeType;
  organizationRef: string;
  activityRef?: string;
  ticketRef?: string;
  visitRequestRef?: string;
};
