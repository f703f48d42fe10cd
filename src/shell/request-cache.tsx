import { useEffect, type ReactNode } from 'react';
import { SWRConfig, useSWRConfig, type State } from 'swr';
import useSWRInfinite, { type SWRInfiniteConfiguration } from 'swr/infinite';

import { onReturnToForeground, useAppStateChange } from '#/device/app-state';
import { build } from '#/device/build';
import { storage } from '#/device/storage';

import { persistSWRProvider, type CacheEntries, type PersistedCache } from './cache';
import { makeNetworkFetchers, type RequestOptions } from './requests';

const { fetchNetworkGet } = makeNetworkFetchers(build.networkId);

// Counts the purges. An answer to a request from before one may belong to the member who has left.
let purges = 0;

/** What answers every query: a GET of its key. */
export async function fetchCached(path: string, options?: RequestOptions): Promise<unknown> {
  const purgesBefore = purges;
  const answer = await fetchNetworkGet(path, options);
  return purges === purgesBefore ? answer : fetchCached(path, options);
}

/** The request cache of everything below, beginning with the entries that the last run stored. */
export function RequestCacheProvider({ children, entries }: { children: ReactNode; entries: CacheEntries }) {
  return (
    <SWRConfig
      value={{
        errorRetryCount: 3,
        fetcher: fetchCached,
        initFocus: onReturnToForeground,
        isOnline: () => true,
        isVisible: () => true,
        provider: persistSWRProvider({ cache: entries, storage }),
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

/** Empties every entry but the network's and those to keep, without fetching again. */
export function usePurgeCache() {
  const { cache, mutate } = useRequestCache();
  return async (keep: string[] = []) => {
    purges += 1;
    const keys = [...cache.keys()].filter((key) => !key.includes('/networks/v1.0') && !keep.includes(key));
    // One by one, since edits by a filter pass over paged lists.
    await Promise.all(keys.map((key) => mutate(key, undefined, { revalidate: false })));
    // What is left of an entry is the page count of a list.
    for (const key of keys) cache.delete(key);
    cache.flush();
    return keys;
  };
}

/** One page of a paged list: the items under the list's own name, and the query of the next page. */
export type ListPage<Name extends string, Item> = { [name in Name]: Item[] } & { searchQueryNext?: string | null };

type AnyPage = { searchQueryNext?: string | null };

/** The keys of a paged list, for `useSWRInfiniteLoad`; nothing loads without a first path. */
export function getPageKey(firstPath: string | null | undefined) {
  return (index: number, previous: AnyPage | null): string | null => {
    if (!firstPath) return null;
    if (index === 0) return firstPath;
    return previous?.searchQueryNext ? `${firstPath.split('?')[0]}?${previous.searchQueryNext}` : null;
  };
}

/** A paged list that loads page after page until the last one. */
export function useSWRInfiniteLoad<Page extends AnyPage>(
  getKey: (index: number, previous: Page | null) => string | null,
  options?: SWRInfiniteConfiguration<Page>,
) {
  const list = useSWRInfinite<Page>(getKey, {
    revalidateFirstPage: false,
    revalidateOnMount: true,
    revalidateOnFocus: false,
    ...options,
  });
  const { data, isValidating, setSize, size } = list;
  useEffect(() => {
    const lastPage = data?.[size - 1];
    if (!isValidating && lastPage?.searchQueryNext) setSize(size + 1);
  }, [data, isValidating, setSize, size]);
  return list;
}

/**
 * Edits the loaded pages of a paged list in place, without fetching. The cache holds each page a second time
 * under its own path and rebuilds the list from those when it grows, so both are changed.
 */
export function useEditPages() {
  const { cache, mutate } = useRequestCache();
  return <Page extends AnyPage>(firstPath: string, edit: (pages: Page[]) => Page[]) => {
    const getKey = getPageKey(firstPath);
    const listKey = `$inf$${firstPath}`;
    const pages = cache.get(listKey)?.data as Page[] | undefined;
    if (!pages?.[0]) return;
    const edited = edit(pages);
    mutate(listKey, edited, { revalidate: false });
    edited.forEach((page, index) => {
      if (page === pages[index]) return;
      const pageKey = getKey(index, edited[index - 1] ?? null);
      if (pageKey) mutate(pageKey, page, { revalidate: false });
    });
  };
}

/** Asks again for every loaded page of the paged lists that are on a screen. */
export function useRefetchLists() {
  const { cache, mutate } = useRequestCache();
  return (isWanted: (firstPath: string) => boolean) => {
    for (const key of cache.keys()) {
      if (!key.startsWith('$inf$') || !isWanted(key.slice('$inf$'.length))) continue;
      // The mark with which the cache's own lists ask for all their pages.
      cache.set(key, { ...cache.get(key), _i: true } as State<unknown>);
      mutate(key);
    }
  };
}
