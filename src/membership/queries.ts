import { fillPath } from '#/rules/paths';
import type { Company, Membership, MembershipRequest, PrintedPages } from '#/rules/records/memberships';
import { useRefetchFamilies } from '#/shell/cache-resets';
import { useEditRecords } from '#/shell/cached-records';
import { useNetworkFetchers } from '#/shell/fetchers';
import type { ListAnswer } from '#/shell/pages';
import { MEMBERSHIPS_MY_PATH, useAccountUserId } from '#/shell/queries';
import { useQuery, useRequestCache } from '#/shell/request-cache';

/** Who is invited to a company and has not joined yet. */
export function useCompanyInvitations(companyId: string): MembershipRequest[] {
  const { data } = useQuery<ListAnswer<'membershipRequests', MembershipRequest>>(
    getInvitationsPath(companyId),
  );
  return (data?.membershipRequests ?? []).filter(({ companyRef }) => companyRef === companyId);
}

function getInvitationsPath(companyRef: string): string {
  return fillPath('/membership_requests/v1.0', {}, { companyRef });
}

/** Bringing people into a company, and taking them out of it. */
export function useCompanyPeople() {
  const userId = useAccountUserId();
  const { mutate } = useRequestCache();
  const { addRecord, changeRecord } = useEditRecords();
  const { fetchNetworkDelete, fetchNetworkPost } = useNetworkFetchers();
  const refetchFamilies = useRefetchFamilies();
  const ask = <Answer>(request: Promise<Answer>) =>
    request.catch((error: unknown) => {
      // Perhaps only the answer got lost.
      refetchFamilies(['/memberships/', '/membership_requests/']);
      throw error;
    });

  return {
    async invite(
      { id: companyRef }: Pick<Company, 'id'>,
      organizationRef: string,
      user: { email: string; name: string; surname: string },
    ) {
      const answer = await ask(
        fetchNetworkPost<{ membershipRequest?: MembershipRequest } | undefined>('/membership_requests/v1.1', {
          membershipRequest: { companyRef, organizationRef },
          user,
        }),
      );
      const invitation = answer?.membershipRequest;
      if (invitation) addRecord(getInvitationsPath(companyRef), 'membershipRequests', invitation);
    },
    /** The person stays a member of the location. */
    async remove({ id, user }: Membership) {
      await ask(fetchNetworkDelete(fillPath('/memberships/v1.4/:id/company', { id })));
      changeRecord<Membership>('/memberships/v1.5?', 'memberships', id, (membership) => ({
        ...membership,
        companyRef: null,
      }));
      // Who leaves the company no longer manages it.
      if (user?.id === userId) void mutate(MEMBERSHIPS_MY_PATH);
    },
  };
}

export function usePrintedPages(membershipId: string) {
  return useQuery<PrintedPages>(fillPath('/memberships/v1.3/:membershipId/printers/pages', { membershipId }));
}
