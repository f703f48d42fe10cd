import type { ReactNode } from 'react';
import useSWR, { SWRConfig, useSWRConfig, type SWRConfiguration, type SWRResponse } from 'swr';

import { onReturnToForeground, useAppStateChange } from '#/device/app-state';
import { build } from '#/device/build';
import { storage } from '#/device/storage';
import { fillPath } from '#/rules/paths';

import { persistSWRProvider, readSWRCache, type StoredCache } from './cache';
import { makeNetworkFetchers, type RequestOptions } from './requests';

export const NETWORK_PATH = fillPath('/networks/v1.0/:networkId', { networkId: build.networkId });

export async function fetchForCache<Answer>(path: string, options?: RequestOptions): Promise<Answer> {
  const { fetchNetworkGet } = makeNetworkFetchers(build.networkId);
  // A 204 is an empty list: `undefined` would mean to the cache that nothing has loaded yet.
  return (await fetchNetworkGet<Answer | undefined>(path, options)) ?? ({} as Answer);
}

/** The cache of the last start. A closed app's requests may still be running, but its own cache stays as it was. */
export const latest: { cache?: StoredCache } = {};

export function RequestCacheProvider({ children }: { children: ReactNode }) {
  return (
    <SWRConfig
      value={{
        errorRetryCount: 3,
        fetcher: fetchForCache,
        initFocus: (revalidate) => onReturnToForeground(() => revalidate()),
        isOnline: () => true,
        isVisible: () => true,
        onError: (error: unknown, path: string) => console.warn('Not loaded:', path, error),
        provider: () => (latest.cache = persistSWRProvider({ cache: readSWRCache({ storage }), storage })()),
      }}
    >
      <StoreBeforeBackground />
      {children}
    </SWRConfig>
  );
}

function StoreBeforeBackground() {
  const { cache } = useRequestCache();
  useAppStateChange((state) => {
    if (state !== 'active') cache.flush();
  });
  return null;
}

export function useRequestCache() {
  const { cache, mutate } = useSWRConfig();
  return { cache: cache as StoredCache, mutate };
}

/** Refetches a path in view. Throws if that fails, which the cache's own `mutate` does not. */
export function useRefetch() {
  const { cache, mutate } = useRequestCache();
  return async <Answer,>(path: string): Promise<Answer | undefined> => {
    const answer = await mutate<Answer>(path);
    const failure: unknown = cache.get(path)?.error;
    if (failure) throw failure;
    return answer;
  };
}

type QueryOptions<Answer> = Pick<
  SWRConfiguration<Answer, unknown, (path: string) => Promise<Answer>>,
  'dedupingInterval' | 'fetcher' | 'revalidateIfStale' | 'revalidateOnFocus' | 'use'
>;

export function useQuery<Answer>(path: string | null | undefined, options?: QueryOptions<Answer>) {
  const { cache, mutate } = useRequestCache();
  const query = useSWR<Answer, unknown>(path || null, {
    ...options,
    // The cache drops a response if the entry was edited during its request: fetch again, but not at once,
    // since the platform may still send the old record.
    onDiscarded: (key) => {
      if (!cache.get(key)?.isValidating) setTimeout(() => void mutate(key), 2000);
    },
  });
  return extendQuery(query, {});
}

/** State that screens share. It is purged when the member signs out, and stored only if `storedKeys` names it. */
export function useSharedState<Value>(key: string, initial: Value) {
  const { cache, mutate } = useRequestCache();
  const { data: value = initial } = useSWR<Value>(key, { fetcher: undefined });
  const edit = (change: (value: Value) => Value) =>
    void mutate<Value>(key, (now) => change(now ?? initial), { revalidate: false });
  /** `value` may be older: several taps can come before the next render. */
  const read = () => (cache.get(key)?.data as Value | undefined) ?? initial;
  return [value, edit, read] as const;
}

type RawQuery<Answer> = Pick<
  SWRResponse<Answer, unknown>,
  'data' | 'error' | 'isLoading' | 'isValidating' | 'mutate'
>;

/** Adds fields to a query, with getters: the cache re-renders a screen only for the fields that it reads. */
export function extendQuery<Answer, Result extends object>(query: RawQuery<Answer>, result: Result) {
  return {
    get data() {
      // Read so that the cache also re-renders when data is cleared, or comes back unchanged.
      void query.isLoading;
      return query.data;
    },
    get error() {
      return query.error;
    },
    get isLoading() {
      // The cache retries after a failure by itself; the error stays in view meanwhile.
      return query.isLoading && !query.error;
    },
    get isValidating() {
      return query.isValidating;
    },
    mutate: query.mutate,
    /** Without data, `isLoading` becomes true again, so that the member sees a reaction. */
    retry: () => void (query.data === undefined ? query.mutate(undefined) : query.mutate()),
    ...result,
  };
}
