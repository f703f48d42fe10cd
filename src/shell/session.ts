import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { useRoute } from '#/components/navigation';
import type { Account, User } from '#/rules/records/users';

import { ACCOUNT_PATH, useAccount } from './queries';
import { useRequestCache, useSharedState } from './request-cache';

/** The signed-in member; null for nobody, or after a failed request; undefined while loading. */
export function useSession(): User | null | undefined {
  const { data: account, error, isLoading } = useAccount();
  if (account) return account.user;
  return !isLoading && (account === null || error) ? null : undefined;
}

let signOuts = 0;

/** Counts a real sign-out, not an expired session. */
export function markSignedOut() {
  signOuts += 1;
}

/** Two equal counts: nobody has signed out in between. */
export const countSignOuts = () => signOuts;

/** The id of the signed-in member, or of the last one. */
export function useOwnerId(): string | undefined {
  const userId = useSession()?.id;
  const [ownerId, setOwnerId] = useState(userId);
  if (userId && userId !== ownerId) setOwnerId(userId);
  return userId ?? ownerId;
}

/**
 * Checks after an `await` that the member who started a task is still signed in, so that the rest isn't sent
 * in another member's name. A task started while signed out goes on for whoever signs in.
 */
export function useIsStillSignedIn(): () => boolean {
  const { cache } = useRequestCache();
  const ownerId = useOwnerId();
  return () => !ownerId || cache.get(ACCOUNT_PATH)?.data?.user?.id === ownerId;
}

/** Lets a long task check what became of the member who started it. */
export function useWatchMember() {
  const { cache } = useRequestCache();
  const ownerId = useOwnerId();
  const userId = useSession()?.id;
  // Not counted when a task starts: that may be after a sign-out.
  const arrival = useRef<number>(undefined);
  useEffect(() => {
    if (userId || arrival.current === undefined) arrival.current = countSignOuts();
  }, [userId]);

  const getAccount = () => cache.get(ACCOUNT_PATH)?.data as Account | null | undefined;
  return () => {
    const before = arrival.current;
    return {
      /** Signed out, or somebody else has signed in. After an expired session they may come back. */
      hasLeft() {
        const account = getAccount();
        return countSignOuts() !== before || Boolean(ownerId && account && account.user.id !== ownerId);
      },
      /** False right after a sign-in, until the account shows who it was. */
      isKnown: () => !ownerId || getAccount() !== undefined,
    };
  };
}

/**
 * State for a draft on a page. It lasts as long as the page is open, also while an expired session unmounts
 * the field, and belongs to one member. Modals don't need it: they stay mounted, or close.
 */
export function useMemberState<Value>(name: string, initial: Value) {
  const { cache, mutate } = useRequestCache();
  const ownerId = useOwnerId();
  const [wasUnknown] = useState(!ownerId);
  // New each time the page opens.
  const { key: pageKey } = useRoute();
  const early = `${name} by nobody on ${pageKey}`;
  const key = ownerId ? `${name} by ${ownerId} on ${pageKey}` : early;
  const takeOver = useEffectEvent(() => {
    const typed = cache.get(early)?.data as Value | undefined;
    // An untouched field must not replace the member's earlier draft.
    if (typed === undefined || typed === initial) return;
    void mutate(key, typed, { revalidate: false });
    void mutate(early, undefined, { revalidate: false });
  });
  // Takes over a draft typed before the account loaded.
  useEffect(() => {
    if (wasUnknown && ownerId) takeOver();
  }, [ownerId, wasUnknown]);
  return useSharedState(key, initial);
}
