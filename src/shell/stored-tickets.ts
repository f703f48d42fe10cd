import { useEffect, useEffectEvent } from 'react';

import { getEventStatus } from '#/rules/events';
import { fillPath } from '#/rules/paths';
import type { EventTicket } from '#/rules/records/events';
import { compareTexts } from '#/rules/text-order';

import { useAccountUserId } from './queries';
import { useRequestCache } from './request-cache';
import { useSession } from './session';

export function getTicketPath(ticketId: string): string {
  return fillPath('/events/tickets/v1/:ticketId', { ticketId });
}

/**
 * Stores each ticket of a list under its own path, which survives a restart: there may be no connection at
 * the door.
 */
export function useKeepTickets(tickets: EventTicket[]) {
  const holder = useSession();
  const { cache, mutate } = useRequestCache();
  const keep = useEffectEvent(() => {
    for (const ticket of tickets) {
      const path = getTicketPath(ticket.id);
      const known = (cache.get(path)?.data as TicketAnswer | undefined)?.ticket;
      if (!known && isOver(ticket)) continue;
      // The home's cards have no `user`.
      const user = ticket.user ?? known?.user ?? holder;
      const event = ticket.event && { ...known?.event, ...ticket.event };
      void mutate(path, { ticket: { ...known, ...ticket, event, user } }, { revalidate: false });
    }
  });
  const states = JSON.stringify(
    tickets.map(({ deleteDate, event, id, payment }) => [
      id,
      deleteDate,
      event?.startDate,
      event?.endDate,
      payment?.status,
    ]),
  );
  useEffect(() => keep(), [states]);
}

/** The member's stored tickets: the next event first, past ones last. */
export function useStoredTickets(): EventTicket[] {
  // The cache is a stable object whose content changes.
  'use no memo';
  const userId = useAccountUserId();
  const { cache } = useRequestCache();
  const getStart = ({ event }: EventTicket) => event?.startDate ?? '';
  return Array.from(cache.keys())
    .filter((key) => key.startsWith('/events/tickets/v1/'))
    .flatMap((key) => (cache.get(key)?.data as TicketAnswer | undefined)?.ticket ?? [])
    .filter((ticket) => !ticket.deleteDate && userId !== undefined && ticket.user?.id === userId)
    .sort((a, b) => Number(isOver(a)) - Number(isOver(b)) || compareTexts(getStart(a), getStart(b)));
}

const isOver = ({ deleteDate, event }: EventTicket) =>
  !event || Boolean(deleteDate) || getEventStatus(event, Date.now()).isPast;

type TicketAnswer = { ticket?: EventTicket };
