import type { Account, User } from '#/rules/records/users';
import { ACCOUNT_PATH, useNetworkFetchers } from '#/shell/queries';
import { useRequestCache } from '#/shell/request-cache';

/**
 * Runs a request that changes the member's account, and writes its answer into the cached one, which is not asked
 * for again. An account that was asked for while the request ran is dropped: it may still be the old one.
 */
export function useChangeAccount() {
  const { mutate } = useRequestCache();
  return <Answer>(
    request: Promise<Answer>,
    getChanges: (answer: Answer, account: Account) => Partial<Account>,
  ) =>
    mutate<Account | undefined, Answer>(ACCOUNT_PATH, request, {
      populateCache: (answer, account) => account && { ...account, ...getChanges(answer, account) },
      revalidate: false,
    });
}

/** Saves the member's own record, which goes to the platform whole. */
export function useSaveUser() {
  const changeAccount = useChangeAccount();
  const { fetchNetworkPut } = useNetworkFetchers();
  return (user: User) =>
    changeAccount(fetchNetworkPut<{ user: User }>('/users/v1.0/my', { user }), (answer) => ({
      user: answer.user,
    }));
}
