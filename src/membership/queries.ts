import { useRef } from 'react';

import { fillPath } from '#/rules/paths';
import type { Company, Membership, MembershipRequest, PrintedPages } from '#/rules/records/memberships';
import { isSameText } from '#/rules/same-text';
import { useEditRecords } from '#/shell/cached-records';
import { useNetworkFetchers } from '#/shell/fetchers';
import type { ListAnswer } from '#/shell/pages';
import { useAccountUserId } from '#/shell/queries';
import { useQuery } from '#/shell/request-cache';
import { useSendOnce } from '#/shell/sending';

/** The pending invitations of a company. */
export function useCompanyInvitations(companyId: string): MembershipRequest[] {
  const { data } = useQuery<Invitations>(getInvitationsPath(companyId));
  return (data?.membershipRequests ?? []).filter(({ companyRef }) => companyRef === companyId);
}

type Invitations = ListAnswer<'membershipRequests', MembershipRequest>;

function getInvitationsPath(companyRef: string): string {
  return fillPath('/membership_requests/v1.0', {}, { companyRef });
}

/** Invites people to a company, and removes them. */
export function useCompanyPeople() {
  const userId = useAccountUserId();
  const { fetchNetworkDelete, fetchNetworkGet, fetchNetworkPost } = useNetworkFetchers();
  const { addRecord, changeRecord } = useEditRecords();
  const { doOnce, sendOnce } = useSendOnce();
  const readInvitations = async (companyRef: string) =>
    (await fetchNetworkGet<Invitations>(getInvitationsPath(companyRef))).membershipRequests ?? [];
  /** Ids of earlier invitations, by recipient: none has a date. */
  const known = useRef<Record<string, string[]>>({});
  return {
    async invite(
      { id: companyRef }: Pick<Company, 'id'>,
      organizationRef: string,
      user: { email: string; name: string; surname: string },
    ) {
      const invitation = await sendOnce<MembershipRequest>({
        what: ['invite', companyRef, user],
        async prepare() {
          const before = await readInvitations(companyRef).catch(() => []);
          known.current[user.email] ??= before.map(({ id }) => id);
        },
        async send() {
          const body = { membershipRequest: { companyRef, organizationRef }, user };
          const path = '/membership_requests/v1.1';
          return (await fetchNetworkPost<{ membershipRequest?: MembershipRequest } | undefined>(path, body))
            ?.membershipRequest;
        },
        find: async () =>
          (await readInvitations(companyRef)).find(
            ({ id, user: invited, userCreator }) =>
              !known.current[user.email]?.includes(id) &&
              userCreator?.id === userId &&
              // Some people's addresses are hidden.
              (invited?.email
                ? isSameText(invited.email.toLowerCase(), user.email.toLowerCase())
                : isSameText(invited?.name, user.name) && isSameText(invited?.surname, user.surname)),
          ),
        moves: [],
      });
      addRecord(getInvitationsPath(companyRef), 'membershipRequests', invitation);
    },
    /** Keeps the location's membership. */
    async remove({ companyRef, id, organizationRef, user }: Membership) {
      await doOnce({
        what: ['leave', companyRef, id],
        send: () => fetchNetworkDelete(fillPath('/memberships/v1.4/:id/company', { id })),
        async isDone() {
          const { memberships } = await fetchNetworkGet<ListAnswer<'memberships', Membership>>(
            fillPath('/memberships/v1.5', {}, { organizationRef }),
          );
          const isThere = memberships?.some((other) => other.id === id && other.companyRef === companyRef);
          return !isThere;
        },
        // Managers who remove themselves lose access.
        moves: user?.id === userId ? ['people'] : [],
      });
      changeRecord<Membership>('/memberships/v1.5?', 'memberships', id, (membership) => ({
        ...membership,
        companyRef: null,
      }));
    },
  };
}

export function usePrintedPages(membershipId: string) {
  return useQuery<PrintedPages>(fillPath('/memberships/v1.3/:membershipId/printers/pages', { membershipId }));
}
