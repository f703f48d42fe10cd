import type { Booking } from '#/rules/records/bookings';
import type { EventTicket, TicketEvent } from '#/rules/records/events';
import type { Bill } from '#/rules/records/invoices';
import type { Payment } from '#/rules/records/payments';
import type { ResourceSummary } from '#/rules/records/resources';
import type { Visit } from '#/rules/records/visitors';

export type WidgetBooking = Pick<
  Booking,
  'id' | 'organizationRef' | 'title' | 'startDate' | 'endDate' | 'deleteDate' | 'transaction'
> & {
  /** Other responses call it `quantity`. */
  seats?: number | null;
  resource?: ResourceSummary | null;
};

export type WidgetEventTicket = Pick<EventTicket, 'id'> & {
  event: TicketEvent;
  /** The member's list of tickets calls it `payment`. */
  transaction?: Payment | null;
};

type WidgetInvoice = Pick<
  Bill,
  'id' | 'organizationRef' | 'companyRef' | 'title' | 'amount' | 'currencyCode'
>;

export type WidgetVisit = Pick<Visit, 'id' | 'date' | 'code' | 'checkInDate' | 'organization'>;

export type WidgetEntry = { id: string } & (
  | { type: 'WIDGET_ITEM_TYPE_BOOKING'; booking: WidgetBooking }
  | { type: 'WIDGET_ITEM_TYPE_EVENT_USER'; eventTicket: WidgetEventTicket }
  | { type: 'WIDGET_ITEM_TYPE_INVOICE'; invoice: WidgetInvoice }
  | { type: 'WIDGET_ITEM_TYPE_VISIT'; visit: WidgetVisit }
);

const recordNames: Record<WidgetEntry['type'], string> = {
  WIDGET_ITEM_TYPE_BOOKING: 'booking',
  WIDGET_ITEM_TYPE_EVENT_USER: 'eventTicket',
  WIDGET_ITEM_TYPE_INVOICE: 'invoice',
  WIDGET_ITEM_TYPE_VISIT: 'visit',
};

/** Leaves out unknown types: the platform may add some. */
export function getWidgetEntries(items: { type?: string }[] | null | undefined): WidgetEntry[] {
  return (items ?? []).flatMap((item) => {
    const name = recordNames[item.type as WidgetEntry['type']];
    const record = (item as Record<string, { id: string } | undefined>)[name];
    return record ? [{ ...item, id: record.id } as WidgetEntry] : [];
  });
}

/** Also true for a guest who is late. */
export function isVisitInProgress({ checkInDate, date }: WidgetVisit, now: number): boolean {
  return Boolean(checkInDate) || new Date(date).getTime() < now;
}
