import type { NotificationBadge } from '../../src/rules/records/notifications.ts';
import { MAIN_MEMBER_ID } from './people.ts';

export type Badge = NotificationBadge & { userRef: string };

export function createBadges(): Badge[] {
  return [
    { userRef: MAIN_MEMBER_ID, type: 'event', organizationRef: 'london' },
    { userRef: MAIN_MEMBER_ID, type: 'benefit', organizationRef: 'london' },
    { userRef: MAIN_MEMBER_ID, type: 'product', organizationRef: 'berlin' },
    {
      userRef: MAIN_MEMBER_ID,
      type: 'visitRequest',
      organizationRef: 'london',
      visitRequestRef: 'visit-request-1',
    },
  ];
}
