import { useRoute } from '#/components/navigation';
import type { Account, User } from '#/rules/records/users';

import { ACCOUNT_PATH, useAccount, useAccountUserId } from './queries';
import { latest, useSharedState } from './request-cache';

/** The signed-in member; null for nobody, or after a failed request; undefined while loading. */
export function useSession(): User | null | undefined {
  const { data: account, error, isLoading } = useAccount();
  if (account) return account.user;
  return !isLoading && (account === null || error) ? null : undefined;
}

export function useIsStillSignedIn(): () => boolean {
  const userId = useAccountUserId();
  return () => !userId || (latest.cache?.get(ACCOUNT_PATH)?.data as Account | null)?.user.id === userId;
}

/** State for a draft. It outlasts the component, until the page closes or the member signs out. */
export function usePageState<Value>(name: string, initial: Value) {
  return useSharedState(`${name} on ${useRoute().key}`, initial);
}
