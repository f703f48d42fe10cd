import { fillPath } from '#/rules/paths';
import type { PaymentType } from '#/rules/prices';
import type { Organization } from '#/rules/records/locations';
import type { Media } from '#/rules/records/media';
import type { ResourceType } from '#/rules/records/resources';
import type { Payment, Transaction } from '#/rules/transactions';

/** What the account's lists read of the records that the other features keep, and the paths of these lists. */

type Location = Pick<Organization, 'id' | 'title' | 'timezoneId'>;

type ListedResource = {
  id: string;
  type: ResourceType;
  title?: string | null;
  coverUrl?: string | null;
  organization?: Partial<Location>;
};

export type Booking = {
  id: string;
  organizationRef: string;
  startDate: string;
  endDate: string;
  /** There once it is cancelled; the same in tickets and orders. */
  deleteDate?: string | null;
  quantity?: number | null;
  paymentType?: PaymentType;
  billItem?: { grossAmount: number; currencyCode: string } | null;
  transaction?: Transaction | null;
  resource: ListedResource;
};

export type TicketEvent = {
  title: string;
  venue?: string | null;
  startDate: string;
  endDate: string;
  media?: Media[];
  location?: Partial<Location> | null;
};

export type EventTicket = {
  id: string;
  deleteDate?: string | null;
  event: TicketEvent;
  /** None for a free ticket. */
  payment?: Payment | null;
};

export type ShopOrder = {
  id: string;
  number: number | string;
  status?: string;
  quantity: number;
  createDate: string;
  deleteDate?: string | null;
  product: { title: string; media?: Media[] };
  option?: { title?: string | null } | null;
  payment?: Payment | null;
};

export type BenefitApplication = {
  number: number | string;
  createDate: string;
  benefit: { title: string; media?: Media[] };
};

/** A resource, or some places of it, that a plan holds for a member or a company. */
export type Assignment = {
  id: string;
  entire?: boolean;
  quantity?: number;
  resource: ListedResource;
};

export type AssigningSubscription = {
  assignments?: Assignment[] | null;
  endDate?: string | null;
  timezoneId?: string;
};

export function getBookingsPath(userRef: string): string {
  return fillPath('/room_bookings/v1.3', {}, { limit: 25, order: 'startDate:desc', userRef });
}

export function getTicketsPath(userRef: string): string {
  return fillPath('/events/tickets/v1', {}, { includeDeleted: true, userRef });
}

export function getOrdersPath(userRef: string): string {
  return fillPath('/shop/orders/v1', {}, { userRef, status: 'new,inProgress,completed,canceled' });
}

export function getApplicationsPath(userRef: string): string {
  // With the slash it is another list than a single benefit's, whose path has none.
  return fillPath('/benefits/applications/v1/', {}, { userRef });
}
