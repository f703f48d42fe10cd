import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { useRoute } from '#/components/navigation';
import type { Account, User } from '#/rules/records/users';

import { ACCOUNT_PATH, useAccount } from './queries';
import { useRequestCache, useSharedState } from './request-cache';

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

let signOuts = 0;

/** The member is going, and wants nothing kept: no session that has only ended. */
export function markSignedOut() {
  signOuts += 1;
}

/** Tells whether a member has left since it was asked before. */
export const countSignOuts = () => signOuts;

/** For whom this part of a screen works: the member who is signed in, or was until their session ended. */
export function useOwnerId(): string | undefined {
  const userId = useSession()?.id;
  const [ownerId, setOwnerId] = useState(userId);
  if (userId && userId !== ownerId) setOwnerId(userId);
  return userId ?? ownerId;
}

/**
 * Whether the member who began something is still signed in; what a visitor began, whoever signs in goes on with. To be
 * asked after whatever takes its time, or the rest is sent in the name of somebody else.
 */
export function useIsStillSignedIn(): () => boolean {
  const { cache } = useRequestCache();
  const ownerId = useOwnerId();
  return () => !ownerId || cache.get(ACCOUNT_PATH)?.data?.user?.id === ownerId;
}

/** Of something that goes on: what became of the member who began it. */
export function useWatchMember() {
  const { cache } = useRequestCache();
  const ownerId = useOwnerId();
  const userId = useSession()?.id;
  // When they were last seen here: what they have begun may take its next step only after they have left.
  const arrival = useRef<number>(undefined);
  useEffect(() => {
    if (userId || arrival.current === undefined) arrival.current = countSignOuts();
  }, [userId]);

  const getAccount = () => cache.get(ACCOUNT_PATH)?.data as Account | null | undefined;
  return () => {
    const before = arrival.current;
    return {
      /** They have left, or somebody else is here. When only their session has ended they may come back. */
      hasLeft() {
        const account = getAccount();
        return countSignOuts() !== before || Boolean(ownerId && account && account.user.id !== ownerId);
      },
      /** Not in the moment after a sign-in, which may be that of somebody else. */
      isKnown: () => !ownerId || getAccount() !== undefined,
    };
  };
}

/**
 * What a member types on a page, for as long as the page is open: a session that ends, and signing in again, keep it,
 * though the field is unmounted meanwhile. Nobody else finds it. Modals have no need of it: they wait, or close.
 */
export function useMemberState<Value>(name: string, initial: Value) {
  const { cache, mutate } = useRequestCache();
  const ownerId = useOwnerId();
  const [wasUnknown] = useState(!ownerId);
  // Each opening of a page has a key of its own.
  const { key: pageKey } = useRoute();
  const early = `${name} by nobody on ${pageKey}`;
  const key = ownerId ? `${name} by ${ownerId} on ${pageKey}` : early;
  const takeOver = useEffectEvent(() => {
    const typed = cache.get(early)?.data as Value | undefined;
    // What they typed earlier waits for them: a field that was only opened must not empty it.
    if (typed === undefined || typed === initial) return;
    void mutate(key, typed, { revalidate: false });
    void mutate(early, undefined, { revalidate: false });
  });
  // What was typed before it was known who is here belongs to them.
  useEffect(() => {
    if (wasUnknown && ownerId) takeOver();
  }, [ownerId, wasUnknown]);
  return useSharedState(key, initial);
}
