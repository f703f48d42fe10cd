import { fillPath } from '#/rules/paths';
import type { Company, Membership } from '#/rules/records/memberships';
import type { User } from '#/rules/records/users';
import { useEditRecords } from '#/shell/cached-records';
import { useChats } from '#/shell/chats';
import { useRefetchMoved } from '#/shell/families';
import { useNetworkFetchers } from '#/shell/fetchers';
import type { ListAnswer } from '#/shell/pages';
import { useRecord } from '#/shell/records';
import { useQuery } from '#/shell/request-cache';

export function useCompanies(organizationId: string) {
  return useQuery<ListAnswer<'companies', Company>>(
    fillPath('/companies/v1.0', {}, { organizationRef: organizationId }),
  );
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

export function useProfile(userId: string) {
  return useRecord<User>({ path: getProfilePath(userId), name: 'user', id: userId });
}

function getProfilePath(userId: string): string {
  return fillPath('/users/v1.0/:userId', { userId });
}

export function useProfileActions(userId: string) {
  const refetchMoved = useRefetchMoved();
  const { editAnswer } = useEditRecords();
  const { removeChat } = useChats();
  const { fetchNetworkPost } = useNetworkFetchers();

  const post = (action: 'block' | 'unblock' | 'report') =>
    fetchNetworkPost<{ user: User }>(fillPath('/users/v1.1/:userId/:action', { userId, action }));
  const setBlocked = async (isBlocked: boolean) => {
    const { user } = await post(isBlocked ? 'block' : 'unblock');
    refetchMoved(['blocks']);
    editAnswer<{ user?: User | null }>(getProfilePath(userId), () => ({ user }));
    if (isBlocked) removeChat(userId);
  };

  return {
    block: () => setBlocked(true),
    unblock: () => setBlocked(false),
    report: () => post('report'),
  };
}
