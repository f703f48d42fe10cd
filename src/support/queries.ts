import { useEffect, useEffectEvent } from 'react';

import { useIntl } from '#/components/intl';
import { alertSuccess } from '#/device/alerts';
import { isRefusal } from '#/rules/exceptions';
import { fillPath } from '#/rules/paths';
import type { SupportTicket, SupportTicketType, TicketActivity } from '#/rules/records/support';
import { isSameText } from '#/rules/same-text';
import { useEditRecords } from '#/shell/cached-records';
import { useNetworkFetchers } from '#/shell/fetchers';
import { useFindOnPages } from '#/shell/find-on-pages';
import { useUserLoggedIn } from '#/shell/login-required';
import { usePagedItems, type ListAnswer } from '#/shell/pages';
import { useAccountUserId } from '#/shell/queries';
import { useRecord } from '#/shell/records';
import { extendQuery, useQuery } from '#/shell/request-cache';
import { useSendOnce } from '#/shell/sending';
import { useIsStillSignedIn } from '#/shell/session';
import { useUpload, type PickedFile } from '#/shell/uploads';

/** The tickets of a location that the member may see. */
export function useTickets(organizationId: string) {
  return usePagedItems<SupportTicket>(getTicketsPath(organizationId), 'tickets', { loadsAll: true });
}

/** A ticket with its history, and functions to comment. Without `isReadable`, no request. */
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
  const { data } = useQuery<History>(isReadable ? path : null);
  const { addRecord, changeRecord, removeRecord } = useEditRecords();
  const { fetchNetworkDelete, fetchNetworkGet, fetchNetworkPost } = useNetworkFetchers();
  const { doOnce, sendOnce } = useSendOnce();
  const userId = useAccountUserId();
  const isStillSignedIn = useIsStillSignedIn();
  const upload = useUpload({ path: '/support/v1.0/tickets/attachments/upload_url', record: 'attachment' });

  // The list's copy may lack the latest changes.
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
    const comment = { ...content, ticketRef: ticketId };
    const isSame = (data: TicketActivity['data']) =>
      'text' in content
        ? isSameText(data?.text, content.text)
        : data?.attachments?.[0]?.key === content.attachments[0].key;
    const activity = await sendOnce({
      what: comment,
      async send() {
        const body = { activity: comment };
        return (await fetchNetworkPost<CommentAnswer>('/support/tickets/v1/comment', body))?.activity;
      },
      find: async (isNew) =>
        (await fetchNetworkGet<History>(path)).activities?.find(
          ({ createDate, data: said, membership }) =>
            membership?.user?.id === userId && isNew(createDate) && isSame(said),
        ),
      // Without the history there is no cached list to add the comment to.
      moves: data ? [] : ['tickets'],
    });
    addRecord(path, 'activities', activity);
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
      const commentPath = fillPath('/support/tickets/v1/comment/:activityId', { activityId });
      await doOnce({
        what: { deleted: commentPath },
        send: () => fetchNetworkDelete(commentPath, { activityId }),
        isDone: async () =>
          (await fetchNetworkGet<History>(path)).activities?.every(({ id }) => id !== activityId),
        moves: [],
      });
      removeRecord(path, 'activities', activityId);
    },
  });
}

type History = ListAnswer<'activities', TicketActivity>;
type CommentAnswer = { activity?: TicketActivity } | undefined;
type TicketAnswer = { ticket?: SupportTicket } | undefined;

/** Sends a new ticket to a location's staff, and shows a thank-you notice. */
export function usePostTicket() {
  const intl = useIntl();
  const { id: userRefRequester } = useUserLoggedIn();
  const { addRecord } = useEditRecords();
  const { fetchNetworkPost } = useNetworkFetchers();
  const findOnPages = useFindOnPages();
  const { sendOnce } = useSendOnce();
  return async (ticket: {
    locationRef: string;
    text: string;
    type: SupportTicketType;
  }): Promise<SupportTicket> => {
    const path = getTicketsPath(ticket.locationRef);
    const isSame = ({ description, type, userRequester }: SupportTicket) =>
      userRequester?.id === userRefRequester && type === ticket.type && isSameText(description, ticket.text);
    const made = await sendOnce({
      what: { ticket },
      async send() {
        const body = { ticket: { ...ticket, userRefRequester } };
        return (await fetchNetworkPost<TicketAnswer>('/support/tickets/v1', body))?.ticket;
      },
      find: (isNew) =>
        findOnPages<SupportTicket>(
          path,
          'tickets',
          (other) => isNew(other.createDate) && isSame(other),
        ).catch((error: unknown) => {
          // An applicant may not have access to tickets.
          if (isRefusal(error)) return undefined;
          throw error;
        }),
      moves: [],
    });
    addRecord(path, 'tickets', made);
    alertSuccess({
      text: intl.formatMessage({ id: 'UuvJ7J', defaultMessage: 'Thank you for your submission!' }),
    });
    return made;
  };
}

const getTicketsPath = (locationRef: string) => fillPath('/support/tickets/v1', {}, { locationRef });
