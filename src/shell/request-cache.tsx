import type { ReactNode } from 'react';
import useSWR, { SWRConfig, useSWRConfig, type SWRConfiguration, type SWRResponse } from 'swr';

import { onReturnToForeground, useAppStateChange } from '#/device/app-state';
import { build } from '#/device/build';
import { storage } from '#/device/storage';
import { fillPath } from '#/rules/paths';
import type { Network } from '#/rules/records/networks';

import { persistSWRProvider, readSWRCache, type PersistedCache } from './cache';
import { makeNetworkFetchers, type RequestOptions } from './requests';
import { runFirst, waitForTurn } from './turns';

/** The network's own record, without which no screen is drawn. */
export const NETWORK_PATH = fillPath('/networks/v1.0/:networkId', { networkId: build.networkId });

/** What answers every query: a GET of its key. */
export const fetchCached = <Answer,>(path: string, options?: RequestOptions) =>
  runFirst(() => fetchAnswer<Answer>(path, options));

/** The network's record. An answer without it is a failure: the last good one stays, and the app goes on. */
export async function fetchNetwork(path: string): Promise<{ network: Network }> {
  const { network } = await fetchCached<{ network?: Network }>(path);
  if (!network?.id) throw new SyntaxError('The answer holds no network.');
  return { network };
}

/** An answer that no screen waits for. */
export async function fetchLate<Answer>(path: string): Promise<Answer> {
  await waitForTurn();
  return fetchAnswer<Answer>(path);
}

async function fetchAnswer<Answer>(path: string, options?: RequestOptions): Promise<Answer> {
  const { fetchNetworkGet } = makeNetworkFetchers(build.networkId);
  const answer = await fetchNetworkGet<Answer | null | undefined>(path, options);
  // The last good one stays, and whatever is typed below it.
  if (answer === null) throw new SyntaxError('The answer is empty.');
  // Without content there is a list without entries. To the cache, nothing would mean that no answer came yet.
  return answer ?? ({} as Answer);
}

/** The request cache of everything below, beginning with the entries that the last run stored. */
export function RequestCacheProvider({ children }: { children: ReactNode }) {
  return (
    <SWRConfig
      value={{
        errorRetryCount: 3,
        fetcher: fetchCached,
        initFocus: (revalidate) => onReturnToForeground(() => revalidate()),
        isOnline: () => true,
        isVisible: () => true,
        onError: (error: unknown, path: string) => console.warn('Not loaded:', path, error),
        provider: () => persistSWRProvider({ cache: readSWRCache({ storage }), storage })(),
      }}
    >
      <StoreBeforeBackground />
      {children}
    </SWRConfig>
  );
}

// The system may end the app in the background without a further word.
function StoreBeforeBackground() {
  const { cache } = useRequestCache();
  useAppStateChange((state) => {
    if (state !== 'active') cache.flush();
  });
  return null;
}

/** The cache itself, for edits of entries that a screen does not read. */
export function useRequestCache() {
  const { cache, mutate } = useSWRConfig();
  return { cache: cache as PersistedCache, mutate };
}

/** Asks again for an answer that is in view, and fails where the platform does: the cache keeps that to itself. */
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

/** The answer of a GET, from the cache while it is asked for anew. Nothing is asked without a path. */
export function useQuery<Answer>(path: string | null | undefined, options?: QueryOptions<Answer>) {
  const { cache, mutate } = useRequestCache();
  const query = useSWR<Answer, unknown>(path || null, {
    ...options,
    // An edit makes the cache drop the answer that was on its way, with all that was new in it.
    onDiscarded: (key) => {
      if (!cache.get(key)?.isValidating) void mutate(key);
    },
  });
  return extendQuery(query, {});
}

/** What screens share while the app runs. It goes with the answers when the member signs out, and is never stored. */
export function useSharedState<Value>(key: string, initial: Value) {
  const { mutate } = useRequestCache();
  const { data: value = initial } = useSWR<Value>(key, { fetcher: undefined });
  const edit = (change: (value: Value) => Value) =>
    void mutate<Value>(key, (now) => change(now ?? initial), { revalidate: false });
  return [value, edit] as const;
}

type RawQuery<Answer> = Pick<
  SWRResponse<Answer, unknown>,
  'data' | 'error' | 'isLoading' | 'isValidating' | 'mutate'
>;

/**
 * A query with what a screen makes of it. The cache watches which fields a screen reads and redraws it for those
 * alone, so they are handed on as they are read.
 */
export function extendQuery<Answer, Result extends object>(query: RawQuery<Answer>, result: Result) {
  return {
    get data() {
      // Who reads the data alone is not told when an answer was gone and is back, the same as at first.
      void query.isLoading;
      return query.data;
    },
    get error() {
      return query.error;
    },
    get isLoading() {
      // The cache tries again by itself after a failure; what tells of it stays in view meanwhile.
      return query.isLoading && !query.error;
    },
    get isValidating() {
      return query.isValidating;
    },
    mutate: query.mutate,
    /** Asks again; without an answer so far as if for the first time, so that the member sees it work. */
    retry: () => void (query.data === undefined ? query.mutate(undefined) : query.mutate()),
    ...result,
  };
}
