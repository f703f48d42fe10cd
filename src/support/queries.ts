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
import { useUpload, type PickedFile } from '#/shell/uploads';

export function useTickets(organizationId: string) {
  return usePagedItems<SupportTicket>(getTicketsPath(organizationId), 'tickets', { loadsAll: true });
}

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
  });
  const { data } = useQuery<History>(isReadable ? path : null);
  const { addRecord, changeRecord, removeRecord } = useEditRecords();
  const { fetchNetworkDelete, fetchNetworkPost } = useNetworkFetchers();
  const upload = useUpload({ path: '/support/v1.0/tickets/attachments/upload_url', record: 'attachment' });

  // Updates the list's copy, unless that is newer: the answer may come from the cache.
  const answer = query.isOwnAnswer ? query.record : undefined;
  const updateList = useEffectEvent((ticket: SupportTicket) =>
    changeRecord<SupportTicket>('/support/tickets/v1?', 'tickets', ticket.id, (listed) =>
      (listed.updateDate ?? '') > (ticket.updateDate ?? '') ? listed : ticket,
    ),
  );
  useEffect(() => {
    if (answer) updateList(answer);
  }, [answer]);

  const sendComment = async (content: { text: string } | { attachments: [{ key: string }] }) => {
    const { activity } = await fetchNetworkPost<{ activity: TicketActivity }>('/support/tickets/v1/comment', {
      activity: { ...content, ticketRef: ticketId },
    });
    if (data) addRecord(path, 'activities', activity);
    else query.retry();
  };

  return extendQuery(query, {
    record: query.record,
    isNotFound: query.isNotFound,
    activities: data?.activities ?? [],
    isHistoryLoaded: data !== undefined,
    sendText: (text: string) => sendComment({ text }),
    async sendFile(file: PickedFile) {
      const key = await upload(file);
      await sendComment({ attachments: [{ key }] });
    },
    async deleteComment(activityId: string) {
      await fetchNetworkDelete(fillPath('/support/tickets/v1/comment/:activityId', { activityId }), {
        activityId,
      });
      removeRecord(path, 'activities', activityId);
    },
  });
}

type History = ListAnswer<'activities', TicketActivity>;

export function usePostTicket() {
  const intl = useIntl();
  const { id: userRefRequester } = useUserLoggedIn();
  const { addRecord } = useEditRecords();
  const { fetchNetworkPost } = useNetworkFetchers();
  return async (ticket: {
    locationRef: string;
    text: string;
    type: SupportTicketType;
  }): Promise<SupportTicket> => {
    const { ticket: made } = await fetchNetworkPost<{ ticket: SupportTicket }>('/support/tickets/v1', {
      ticket: { ...ticket, userRefRequester },
    });
    addRecord(getTicketsPath(ticket.locationRef), 'tickets', made);
    alertSuccess({
      text: intl.formatMessage({ id: 'UuvJ7J', defaultMessage: 'Thank you for your submission!' }),
    });
    return made;
  };
}

const getTicketsPath = (locationRef: string) => fillPath('/support/tickets/v1', {}, { locationRef });
