import type { ResourceType } from '#/rules/records/resources';
import type { Payment, Transaction } from '#/rules/transactions';

export const WIDGETS_PATH = '/widgets/v1.0';

type Place = { title?: string; timezoneId?: string; visitorsCheckOutEnabled?: boolean };

export type WidgetBooking = {
  id: string;
  organizationRef: string;
  title?: string | null;
  seats?: number | null;
  startDate: string;
  endDate: string;
  deleteDate?: string | null;
  transaction?: Transaction | null;
  resource: { type: ResourceType; title?: string | null; organization?: Place };
};

export type WidgetEventTicket = {
  id: string;
  event: {
    title: string;
    venue?: string | null;
    startDate: string;
    endDate: string;
    location?: Place | null;
  };
  /** What the member's list of tickets calls `payment`. */
  transaction?: Payment | null;
};

export type WidgetInvoice = {
  id: string;
  organizationRef: string;
  /** Set when it is for the company to pay. */
  companyRef?: string | null;
  title: string;
  amount: number;
  currencyCode: string;
};

export type WidgetVisit = {
  id: string;
  date: string;
  /** By which the visitor checks in and out. */
  code: string;
  checkInDate?: string | null;
  organization?: Place | null;
};

/** Something that is next for the member; `id` is that of the record. */
export type WidgetEntry = { id: string } & (
  | { type: 'WIDGET_ITEM_TYPE_BOOKING'; booking: WidgetBooking }
  | { type: 'WIDGET_ITEM_TYPE_EVENT_USER'; eventTicket: WidgetEventTicket }
  | { type: 'WIDGET_ITEM_TYPE_INVOICE'; invoice: WidgetInvoice }
  | { type: 'WIDGET_ITEM_TYPE_VISIT'; visit: WidgetVisit }
);

/** Under which name an entry of each type holds its record. */
const recordNames: Record<WidgetEntry['type'], string> = {
  WIDGET_ITEM_TYPE_BOOKING: 'booking',
  WIDGET_ITEM_TYPE_EVENT_USER: 'eventTicket',
  WIDGET_ITEM_TYPE_INVOICE: 'invoice',
  WIDGET_ITEM_TYPE_VISIT: 'visit',
};

/** The entries that the app can draw; the server may know more types. */
export function getWidgetEntries(items: { type?: string }[] | null | undefined): WidgetEntry[] {
  return (items ?? []).flatMap((item) => {
    const name = recordNames[item.type as WidgetEntry['type']];
    const record = (item as Record<string, { id: string } | undefined>)[name];
    return record ? [{ ...item, id: record.id } as WidgetEntry] : [];
  });
}

/** Also when the visitor is late. */
export function isVisitInProgress({ checkInDate, date }: WidgetVisit, now = Date.now()): boolean {
  return Boolean(checkInDate) || new Date(date).getTime() < now;
}
