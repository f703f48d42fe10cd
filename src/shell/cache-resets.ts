import { useSWRConfig } from 'swr';

import { PAGED_KEY } from './cache';
import { useResetList } from './pages';
import { ACCOUNT_PATH } from './queries';
import { NETWORK_PATH, useRequestCache } from './request-cache';

export function usePurgeCache() {
  const { unload } = useSWRConfig();
  const { cache, mutate } = useRequestCache();
  return (keep: string[]) => {
    const keys = [...cache.keys()];
    const kept = keep.map((key) => ({ key, data: cache.get(key)?.data }));
    // Also drops pending responses, which may belong to the member who signed out.
    unload({ revalidate: false });
    for (const { key, data } of kept) {
      cache.set(key, { isValidating: false, ...cache.get(key), data, isLoading: false });
    }
    cache.flush();
    for (const key of keys) if (!keep.includes(key)) void mutate(key);
  };
}

export function useRefetchAll() {
  const { cache, mutate } = useRequestCache();
  const resetList = useResetList();
  return () => {
    for (const key of Array.from(cache.keys())) {
      // The network is public, and the account has just loaded.
      if (key === NETWORK_PATH || key === ACCOUNT_PATH) continue;
      const entry = cache.get(key);
      if (key.startsWith(PAGED_KEY)) void resetList(key.slice(PAGED_KEY.length));
      // Clears an error, which would show until the new response.
      else void (entry?.error ? mutate(key, entry.data) : mutate(key));
    }
  };
}

export function useRefetchFamilies() {
  const { cache, mutate } = useRequestCache();
  return (families: string[]) => {
    const beginnings = families.flatMap((family) => [family, `${PAGED_KEY}${family}`]);
    for (const key of Array.from(cache.keys())) {
      if (beginnings.some((beginning) => key.startsWith(beginning))) void mutate(key);
    }
  };
}

/** The cache gives up after a few retries, and would show old data until the member leaves the app. */
export function useRefetchFailed() {
  const { cache, mutate } = useRequestCache();
  return () => {
    for (const key of Array.from(cache.keys())) {
      if (cache.get(key)?.error) void mutate(key);
    }
  };
}
