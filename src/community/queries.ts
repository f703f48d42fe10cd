import { fillPath } from '#/rules/paths';
import type { Chat } from '#/rules/records/chats';
import type { Company, Membership } from '#/rules/records/memberships';
import type { User } from '#/rules/records/users';
import { useRefetchFamilies } from '#/shell/cache-resets';
import { useEditRecords } from '#/shell/cached-records';
import { useChats } from '#/shell/chats';
import { useNetworkFetchers } from '#/shell/fetchers';
import type { ListAnswer } from '#/shell/pages';
import { useRecord } from '#/shell/records';
import { useQuery, useRequestCache } from '#/shell/request-cache';

/** The member companies of a location. Its members are a query of the shell. */
export function useCompanies(organizationId: string) {
  return useQuery<ListAnswer<'companies', Company>>(getCompaniesPath(organizationId));
}

export function useCompany({ companyId, organizationId }: { companyId: string; organizationId: string }) {
  return useRecord<Company>({
    path: fillPath('/companies/v1.1/:companyId', { companyId }),
    name: 'company',
    id: companyId,
    list: { path: getCompaniesPath(organizationId), name: 'companies' },
  });
}

function getCompaniesPath(organizationId: string): string {
  return fillPath('/companies/v1.0', {}, { organizationRef: organizationId });
}

export function useMember({
  membershipId,
  organizationId,
}: {
  membershipId: string;
  organizationId: string;
}) {
  return useRecord<Membership>({
    path: fillPath('/memberships/v1.4/:membershipId', { membershipId }),
    name: 'membership',
    id: membershipId,
    list: {
      path: fillPath('/memberships/v1.5', {}, { organizationRef: organizationId }),
      name: 'memberships',
    },
  });
}

/** Anybody of the network. */
export function useProfile(userId: string) {
  return useRecord<User>({ path: getProfilePath(userId), name: 'user', id: userId });
}

function getProfilePath(userId: string): string {
  return fillPath('/users/v1.0/:userId', { userId });
}

/** What the member can do about somebody. */
export function useProfileActions(userId: string) {
  const { mutate } = useRequestCache();
  const { editAnswer } = useEditRecords();
  const refetchFamilies = useRefetchFamilies();
  const { removeChat } = useChats();
  const { fetchNetworkPost } = useNetworkFetchers();

  const post = <Answer>(action: 'block' | 'unblock' | 'report') =>
    fetchNetworkPost<Answer>(fillPath('/users/v1.1/:userId/:action', { userId, action }));
  const setBlocked = async (action: 'block' | 'unblock') => {
    const answer = await post<{ user: User }>(action);
    void mutate(getProfilePath(userId), answer);
    // An open conversation hides its composer by this.
    editAnswer<{ chat?: Chat | null }>(fillPath('/chats/v1.0/:userId', { userId }), ({ chat, ...rest }) => ({
      ...rest,
      chat: chat && { ...chat, userInterlocutor: answer.user },
    }));
    // The page of the same person as a member may lie below.
    refetchFamilies(['/memberships/v1.4/']);
    return answer.user;
  };

  return {
    async block() {
      const { id } = await setBlocked('block');
      removeChat(id);
    },
    unblock: () => setBlocked('unblock'),
    report: () => post('report'),
  };
}
