export type NotificationBadgeType = 'activity' | 'benefit' | 'event' | 'product' | 'ticket' | 'visitRequest';

export type NotificationBadge = {
  type: NotificationBadgeType;
  organizationRef: string;
  activityRef?: string;
  ticketRef?: string;
  visitRequestRef?: string;
};
