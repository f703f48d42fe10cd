import type { Organization } from './locations.ts';
import type { MediaItem } from './media.ts';
import type { Payment, RefundThreshold } from './payments.ts';
import type { User } from './users.ts';

/** An event of a location. */
export type Event = {
  id: string;
  title: string;
  /** Markdown. */
  description?: string | null;
  /** The language of the description. */
  locale?: string | null;
  venue?: string | null;
  media?: MediaItem[] | null;
  startDate: string;
  endDate?: string | null;
  /** Set once canceled. */
  cancelDate?: string | null;
  attendees?: number | null;
  /** The limit counts only when enabled. */
  limitedAttendees?: { enabled?: boolean; limit?: number | null } | null;
  /** Members join in the app only if "purchase". */
  applicationType?: 'purchase' | (string & {});
  /** By the signed-in member. */
  joined?: boolean;
  locationRef?: string;
  price?: Partial<Record<'credits' | 'money', { enabled?: boolean } | null>> | null;
  refundThreshold?: RefundThreshold;
  createDate?: string;
};

/** The event nested in a ticket. */
export type TicketEvent = Pick<Event, 'title' | 'venue' | 'startDate' | 'endDate' | 'media'> & {
  id?: string;
  location?: Partial<Organization> | null;
  /** Replaces `location` when the ticket is nested in a payment or invoice. */
  organization?: Partial<Organization> | null;
};

/** Somebody's place at an event. */
export type EventTicket = {
  id: string;
  role?: 'host' | 'attendee' | (string & {});
  user?: User | null;
  /** `user` when nested in an invoice. */
  userOwner?: User | null;
  event?: TicketEvent | null;
  locationRef?: string;
  createDate?: string;
  /** Set once canceled. */
  deleteDate?: string | null;
  userDeletedBy?: User | null;
  /** None for a free ticket. */
  payment?: Payment | null;
};
