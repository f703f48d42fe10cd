import { removePurchaseMark } from '#/checkout/public';
import { fillPath } from '#/rules/paths';
import type { Event, EventTicket } from '#/rules/records/events';
import type { BillingIdentity } from '#/rules/records/memberships';
import { compareTexts } from '#/rules/text-order';
import { useEditRecords } from '#/shell/cached-records';
import { useRefetchMoved } from '#/shell/families';
import { PAYMENT_TIMEOUT, useNetworkFetchers } from '#/shell/fetchers';
import { usePagedItems, type ListAnswer } from '#/shell/pages';
import { useAccountUserId } from '#/shell/queries';
import { useRecord } from '#/shell/records';
import { extendQuery, useQuery, useRefetch } from '#/shell/request-cache';

function getEventsPath(locationRef: string): string {
  return fillPath('/events/v1', {}, { locationRef, order: 'relevance' });
}

export function useEvents(locationRef: string | null) {
  return usePagedItems<Event>(locationRef && getEventsPath(locationRef), 'events');
}

export function useSearchedEvents(locationRef: string) {
  return usePagedItems<Event>(fillPath('/events/v1', {}, { locationRef }), 'events');
}

export function useEventsBetween(locationRef: string, { start, end }: { start: Date; end: Date }) {
  const query = {
    'endDate[gt]': start.toISOString(),
    locationRef,
    order: 'startDate:asc',
    'startDate[lt]': end.toISOString(),
  };
  return usePagedItems<Event>(fillPath('/events/v1', {}, query), 'events', {
    keepPreviousData: true,
    loadsAll: true,
  });
}

export function useEvent({ eventId, organizationId }: { eventId: string; organizationId: string }) {
  return useRecord<Event>({
    path: getEventPath(eventId),
    name: 'event',
    id: eventId,
    list: { path: getEventsPath(organizationId), name: 'events' },
  });
}

const getEventPath = (eventId: string) => fillPath('/events/v1/:eventId', { eventId });

/** A ticket's copy of its event has no `cancelDate`. */
export function useIsEventCanceled(eventId: string | undefined): boolean {
  const { data } = useQuery<{ event?: Event }>(eventId ? getEventPath(eventId) : null);
  return Boolean(data?.event?.cancelDate);
}

function getEventTicketsPath(eventRef: string): string {
  return fillPath('/events/tickets/v1', {}, { eventRef });
}

export function useEventTickets(eventId: string) {
  const userId = useAccountUserId();
  const query = useQuery<ListAnswer<'tickets', EventTicket>>(getEventTicketsPath(eventId));
  const tickets = (query.data?.tickets ?? [])
    .filter(({ user }) => user)
    .sort((a, b) => compareTexts(a.createDate ?? '', b.createDate ?? ''));
  return extendQuery(query, { tickets, ownTicket: findOwnTicket(tickets, userId) });
}

function findOwnTicket(tickets: EventTicket[] | null | undefined, userId: string | undefined) {
  return userId === undefined ? undefined : tickets?.find(({ user }) => user?.id === userId);
}

const getTicketPath = (ticketId: string) => fillPath('/events/tickets/v1/:ticketId', { ticketId });

export function useTicket(ticketId: string) {
  return useRecord<EventTicket>({ path: getTicketPath(ticketId), name: 'ticket', id: ticketId });
}

export function useCountAttendee(eventId: string) {
  const { changeInOwnAnswer } = useEditRecords();
  return () =>
    changeInOwnAnswer<Event>(getEventPath(eventId), 'event', (event) => ({
      ...event,
      attendees: (event.attendees ?? 0) + 1,
    }));
}

type TicketAnswer = { ticket: EventTicket };

export function useTicketPurchase(eventId: string) {
  const userId = useAccountUserId();
  const refetch = useRefetch();
  const { fetchNetworkPost } = useNetworkFetchers();
  const { addRecord } = useEditRecords();
  const path = getEventTicketsPath(eventId);
  return {
    async join({ membership, payment }: { membership?: BillingIdentity; payment: object | undefined }) {
      const body = { membership, ticket: { event: { id: eventId }, payment } };
      return (await fetchNetworkPost<TicketAnswer>('/events/tickets/v1', body, PAYMENT_TIMEOUT)).ticket;
    },
    async isPaid(): Promise<boolean> {
      const answer = await refetch<ListAnswer<'tickets', EventTicket>>(path);
      return findOwnTicket(answer?.tickets, userId)?.payment?.status === 'succeeded';
    },
    addTicket: (ticket: EventTicket) => addRecord(path, 'tickets', ticket),
    countAttendee: useCountAttendee(eventId),
  };
}

export function useCancelTicket({ id, payment }: EventTicket) {
  const { fetchNetworkDelete } = useNetworkFetchers();
  const { editAnswer, removeRecord, replaceRecord } = useEditRecords();
  const refetchMoved = useRefetchMoved();
  const path = getTicketPath(id);
  return async (): Promise<EventTicket> => {
    const answer = await fetchNetworkDelete<TicketAnswer>(path, {});
    refetchMoved(['events', 'money']);
    editAnswer(path, () => answer);
    removeRecord('/events/tickets/v1?eventRef=', 'tickets', id);
    // The member's own list keeps canceled tickets.
    replaceRecord('/events/tickets/v1?', 'tickets', answer.ticket);
    removePurchaseMark(payment?.request?.url);
    return answer.ticket;
  };
}
