import { findMainMember, type Person } from './people.ts';

export type BadgeType = 'activity' | 'benefit' | 'event' | 'product' | 'ticket' | 'visitRequest';

/** Something that a member has not seen yet. */
export type Badge = {
  userRef: string;
  type: BadgeType;
  organizationRef: string;
  activityRef?: string;
  ticketRef?: string;
  visitRequestRef?: string;
};

export function createBadges(people: Person[]): Badge[] {
  const userRef = findMainMember(people).user.id;
  return [
    { userRef, type: 'event', organizationRef: 'london' },
    { userRef, type: 'benefit', organizationRef: 'london' },
    { userRef, type: 'product', organizationRef: 'berlin' },
  ];
}
