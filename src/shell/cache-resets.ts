import { useSWRConfig } from 'swr';

import { PAGED_KEY } from './cache';
import { useResetList } from './pages';
import { ACCOUNT_PATH } from './queries';
import { NETWORK_PATH, useRequestCache } from './request-cache';

/**
 * Empties every entry but those to keep, and asks again for what is in view. Answers that are on their way are
 * dropped: they may belong to the member who has left.
 */
export function usePurgeCache() {
  const { unload } = useSWRConfig();
  const { cache, mutate } = useRequestCache();
  return (keep: string[]) => {
    const keys = [...cache.keys()];
    const kept = keep.map((key) => ({ key, data: cache.get(key)?.data }));
    unload({ revalidate: false });
    for (const { key, data } of kept) {
      cache.set(key, { isValidating: false, ...cache.get(key), data, isLoading: false });
    }
    cache.distrust(false);
    cache.flush();
    for (const key of keys) if (!keep.includes(key)) void mutate(key);
  };
}

/** Asks again for everything in view, which somebody else may now see another way. What is known stays meanwhile. */
export function useRefetchAll() {
  const { cache, mutate } = useRequestCache();
  const resetList = useResetList();
  return () => {
    for (const key of Array.from(cache.keys())) {
      // The account has just told that somebody else is here.
      if (key === NETWORK_PATH || key === ACCOUNT_PATH) continue;
      // What only members see is already being asked for.
      const entry = cache.get(key);
      if (entry?.isValidating && entry.data === undefined) continue;
      if (key.startsWith(PAGED_KEY)) void resetList(key.slice(PAGED_KEY.length));
      // A refusal is forgotten, or it would be told until the new answer is there.
      else void (entry?.error ? mutate(key, entry.data) : mutate(key));
    }
  };
}

/** Asks again for what is in view of these families of requests, by how their paths begin. */
export function useRefetchFamilies() {
  const { cache, mutate } = useRequestCache();
  return (families: string[]) => {
    const beginnings = families.flatMap((family) => [family, `${PAGED_KEY}${family}`]);
    for (const key of Array.from(cache.keys())) {
      if (beginnings.some((beginning) => key.startsWith(beginning))) void mutate(key);
    }
  };
}
