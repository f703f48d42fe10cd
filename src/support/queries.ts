import { useEffect, useEffectEvent } from 'react';

import { useIntl } from '#/components/intl';
import { alertSuccess } from '#/device/alerts';
import { fillPath } from '#/rules/paths';
import type { SupportTicket, SupportTicketType, TicketActivity } from '#/rules/records/support';
import { useEditRecords } from '#/shell/cached-records';
import { useNetworkFetchers } from '#/shell/fetchers';
import { useUserLoggedIn } from '#/shell/login-required';
import { usePagedItems, type ListAnswer } from '#/shell/pages';
import { useRecord } from '#/shell/records';
import { extendQuery, useQuery } from '#/shell/request-cache';
import { useIsStillSignedIn } from '#/shell/session';
import { useUpload, type PickedFile } from '#/shell/uploads';

/** The tickets of a location that the member may see. */
export function useTickets(organizationId: string) {
  return usePagedItems<SupportTicket>(getTicketsPath(organizationId), 'tickets', { loadsAll: true });
}

/** One ticket with its history, and what its requester can add to that. Asks for nothing where nobody may read it. */
export function useTicket({
  isReadable,
  organizationId,
  ticketId,
}: {
  isReadable: boolean;
  organizationId: string;
  ticketId: string;
}) {
  const path = fillPath('/support/tickets/v1/:ticketId', { ticketId });
  const query = useRecord<SupportTicket>({
    path: isReadable ? path : null,
    name: 'ticket',
    id: ticketId,
    list: { path: getTicketsPath(organizationId), name: 'tickets' },
    locationId: organizationId,
  });
  const { data } = useQuery<ListAnswer<'activities', TicketActivity>>(isReadable ? path : null);
  const { addRecord, changeRecord, removeRecord } = useEditRecords();
  const { fetchNetworkDelete, fetchNetworkPost } = useNetworkFetchers();
  const isStillSignedIn = useIsStillSignedIn();
  const upload = useUpload({ path: '/support/v1.0/tickets/attachments/upload_url', record: 'attachment' });

  // The list may have been loaded before the ticket was solved.
  const answer = query.isOwnAnswer ? query.record : undefined;
  const updateList = useEffectEvent((ticket: SupportTicket) =>
    changeRecord<SupportTicket>('/support/tickets/v1?', 'tickets', ticket.id, (listed) =>
      (listed.updateDate ?? '') > (ticket.updateDate ?? '') ? listed : ticket,
    ),
  );
  useEffect(() => {
    if (answer) updateList(answer);
  }, [answer]);

  const sendComment = async (content: { text: string } | { attachments: { key: string }[] }) => {
    const answer = await fetchNetworkPost<{ activity?: TicketActivity } | undefined>(
      '/support/tickets/v1/comment',
      { activity: { ...content, ticketRef: ticketId } },
    ).catch((error: unknown) => {
      // Perhaps only the answer got lost: a comment that is stored shows, and is not sent twice.
      void query.mutate();
      throw error;
    });
    // The list's copy of the ticket can be commented on before the history is there.
    if (data && answer?.activity) addRecord(path, 'activities', answer.activity);
    else void query.mutate();
  };

  return extendQuery(query, {
    record: query.record,
    isNotFound: query.isNotFound,
    activities: data?.activities ?? [],
    isHistoryLoaded: data !== undefined,
    sendText: (text: string) => sendComment({ text }),
    async sendFile(file: PickedFile) {
      const key = await upload(file);
      if (isStillSignedIn()) await sendComment({ attachments: [{ key }] });
    },
    async deleteComment(activityId: string) {
      await fetchNetworkDelete(fillPath('/support/tickets/v1/comment/:activityId', { activityId }), {
        activityId,
      });
      removeRecord(path, 'activities', activityId);
    },
  });
}

/** Sends a ticket of the signed-in member to the staff of a location, and thanks for it. */
export function usePostTicket() {
  const intl = useIntl();
  const { id: userRefRequester } = useUserLoggedIn();
  const { addRecord } = useEditRecords();
  const { fetchNetworkPost } = useNetworkFetchers();
  return async (ticket: {
    locationRef: string;
    text: string;
    type: SupportTicketType;
  }): Promise<SupportTicket | undefined> => {
    const answer = await fetchNetworkPost<{ ticket?: SupportTicket } | undefined>('/support/tickets/v1', {
      ticket: { ...ticket, userRefRequester },
    });
    if (answer?.ticket) addRecord(getTicketsPath(ticket.locationRef), 'tickets', answer.ticket);
    alertSuccess({
      text: intl.formatMessage({ id: 'UuvJ7J', defaultMessage: 'Thank you for your submission!' }),
    });
    return answer?.ticket;
  };
}

const getTicketsPath = (locationRef: string) => fillPath('/support/tickets/v1', {}, { locationRef });
