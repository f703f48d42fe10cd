import { useEffect, useEffectEvent, useRef } from 'react';

import type { User } from '#/rules/records/users';

import { ACCOUNT_PATH, useAccount } from './queries';
import { useRequestCache } from './request-cache';

/**
 * Who is signed in: the member, null for nobody, and nothing while that is not known yet. What can't be found out
 * counts as nobody; the cache goes on asking.
 */
export function useSession(): User | null | undefined {
  // The cache tells of an answer that is gone only to who reads that it loads.
  const { data: account, error, isLoading } = useAccount();
  if (account) return account.user;
  return !isLoading && (account === null || error) ? null : undefined;
}

/**
 * Whether the member who began something is still signed in. To be asked after whatever takes its time, or the rest
 * is sent in the name of somebody else.
 */
export function useIsStillSignedIn(): () => boolean {
  const { cache } = useRequestCache();
  const userId = useSession()?.id;
  return () => cache.get(ACCOUNT_PATH)?.data?.user?.id === userId;
}

/**
 * Calls back when another member is signed in than the last one known, or nobody any more. The requests of all
 * screens in view are then repeated by themselves.
 */
export function useUserChange(callback: (userId: string | undefined, before: string | undefined) => void) {
  const session = useSession();
  const userId = session?.id;
  const isKnown = session !== undefined;
  const last = useRef<{ userId: string | undefined }>(undefined);
  const onChange = useEffectEvent(callback);
  useEffect(() => {
    if (!isKnown) return;
    const before = last.current;
    last.current = { userId };
    if (before && before.userId !== userId) onChange(userId, before.userId);
  }, [isKnown, userId]);
}
