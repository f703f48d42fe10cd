import type { Organization } from './locations.ts';
import type { MediaItem } from './media.ts';
import type { Payment, RefundThreshold } from './payments.ts';
import type { User } from './users.ts';

export type Event = {
  id: string;
  title: string;
  /** Markdown. */
  description?: string | null;
  locale?: string | null;
  venue?: string | null;
  media?: MediaItem[] | null;
  startDate: string;
  endDate?: string | null;
  cancelDate?: string | null;
  attendees?: number | null;
  limitedAttendees?: { enabled?: boolean; limit?: number | null } | null;
  /** Members join in the app only if "purchase". */
  applicationType?: 'purchase' | (string & {});
  joined?: boolean;
  locationRef?: string;
  price?: Partial<Record<'credits' | 'money', { enabled?: boolean } | null>> | null;
  refundThreshold?: RefundThreshold;
  createDate?: string;
};

export type TicketEvent = Pick<Event, 'title' | 'venue' | 'startDate' | 'endDate' | 'media'> & {
  id?: string;
  location?: Partial<Organization> | null;
  /** Replaces `location` when the ticket is nested in a payment or invoice. */
  organization?: Partial<Organization> | null;
};

export type EventTicket = {
  id: string;
  role?: 'host' | 'attendee' | (string & {});
  user?: User | null;
  /** Replaces `user` when the ticket is nested in an invoice. */
  userOwner?: User | null;
  event?: TicketEvent | null;
  locationRef?: string;
  createDate?: string;
  deleteDate?: string | null;
  userDeletedBy?: User | null;
  payment?: Payment | null;
};
