import { fillPath } from '#/rules/paths';
import type { Company, Membership, MembershipRequest, PrintedPages } from '#/rules/records/memberships';
import { useEditRecords } from '#/shell/cached-records';
import { useRefetchMoved } from '#/shell/families';
import { useNetworkFetchers } from '#/shell/fetchers';
import type { ListAnswer } from '#/shell/pages';
import { useAccountUserId } from '#/shell/queries';
import { useQuery } from '#/shell/request-cache';

export function useCompanyInvitations(companyId: string): MembershipRequest[] {
  const { data } = useQuery<Invitations>(getInvitationsPath(companyId));
  return (data?.membershipRequests ?? []).filter(({ companyRef }) => companyRef === companyId);
}

type Invitations = ListAnswer<'membershipRequests', MembershipRequest>;

function getInvitationsPath(companyRef: string): string {
  return fillPath('/membership_requests/v1.0', {}, { companyRef });
}

export function useCompanyPeople() {
  const userId = useAccountUserId();
  const { fetchNetworkDelete, fetchNetworkPost } = useNetworkFetchers();
  const { addRecord, changeRecord } = useEditRecords();
  const refetchMoved = useRefetchMoved();
  return {
    async invite(
      { id: companyRef }: Pick<Company, 'id'>,
      organizationRef: string,
      user: { email: string; name: string; surname: string },
    ) {
      const { membershipRequest: invitation } = await fetchNetworkPost<{
        membershipRequest: MembershipRequest;
      }>('/membership_requests/v1.1', { membershipRequest: { companyRef, organizationRef }, user });
      addRecord(getInvitationsPath(companyRef), 'membershipRequests', invitation);
    },
    async remove({ id, user }: Membership) {
      await fetchNetworkDelete(fillPath('/memberships/v1.4/:id/company', { id }));
      // Managers who remove themselves lose access.
      if (user?.id === userId) refetchMoved(['people']);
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
