import { useEffect, useLayoutEffect, type ReactNode } from 'react';
import { SWRConfig, useSWRConfig, type State } from 'swr';
import useSWRInfinite, { type SWRInfiniteConfiguration } from 'swr/infinite';

import { onReturnToForeground, useAppStateChange } from '#/device/app-state';
import { build } from '#/device/build';
import { storage } from '#/device/storage';
import { fillPath } from '#/rules/paths';

import { PAGED_KEY, persistSWRProvider, readSWRCache, type PersistedCache } from './cache';
import { makeNetworkFetchers, type RequestOptions } from './requests';

/** The network's own record, without which no screen is drawn. */
export const NETWORK_PATH = fillPath('/networks/v1.0/:networkId', { networkId: build.networkId });

/** What answers every query: a GET of its key. To the cache, nothing would mean that no answer came yet. */
export const fetchCached = async (path: string, options?: RequestOptions) =>
  (await makeNetworkFetchers(build.networkId).fetchNetworkGet<unknown>(path, options)) ?? {};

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

/**
 * Empties every entry but the network's and those to keep. Answers that are on their way are dropped: they may
 * belong to the member who has left. What is on screen is asked for again only on request.
 */
export function usePurgeCache() {
  const { unload } = useSWRConfig();
  const { cache } = useRequestCache();
  return ({ keep = [], revalidate = false }: { keep?: string[]; revalidate?: boolean } = {}) => {
    const kept = [...cache.keys()]
      .filter((key) => key === NETWORK_PATH || keep.includes(key))
      .map((key) => ({ key, data: cache.get(key)?.data }));
    unload({ revalidate });
    for (const { key, data } of kept)
      cache.set(key, { isValidating: false, ...cache.get(key), data, isLoading: false });
    cache.flush();
  };
}

/** An answer that holds a list under the list's own name; an empty one may be missing or null. */
export type ListAnswer<Name extends string, Item> = { [name in Name]?: Item[] | null };

/** One page of a paged list: the items under the list's own name, and the query of the next page. */
export type ListPage<Name extends string, Item> = ListAnswer<Name, Item> & {
  searchQueryNext?: string | null;
};

type AnyPage = { searchQueryNext?: string | null };

/** The keys of a paged list, for `useSWRInfiniteLoad`; nothing loads without a first path. */
export function getPageKey(firstPath: string | null | undefined) {
  return (index: number, previous: AnyPage | null): string | null => {
    if (!firstPath) return null;
    if (index === 0) return firstPath;
    return previous?.searchQueryNext ? `${firstPath.split('?')[0]}?${previous.searchQueryNext}` : null;
  };
}

/** The pages of a list that are loaded so far. `setSize` loads more of them. */
export function usePages<Page extends AnyPage>(
  getKey: (index: number, previous: Page | null) => string | null,
  options?: SWRInfiniteConfiguration<Page>,
) {
  const { cache } = useRequestCache();
  const refetchList = useRefetchList();
  const listKey = `${PAGED_KEY}${getKey(0, null) ?? ''}`;
  // The cache by itself shows the old pages for good when the list is drawn twice before it has asked.
  useLayoutEffect(() => markAllPages(cache, listKey), [cache, listKey]);
  return useSWRInfinite<Page>(getKey, {
    revalidateFirstPage: false,
    revalidateOnMount: true,
    revalidateOnFocus: false,
    // An edit makes the cache drop the answer that was on its way, with all that was new in it.
    onDiscarded: (key) => {
      if (!cache.get(key)?.isValidating) refetchList(key);
    },
    ...options,
  });
}

/** A paged list that loads page after page until the last one. */
export function useSWRInfiniteLoad<Page extends AnyPage>(
  getKey: (index: number, previous: Page | null) => string | null,
  options?: SWRInfiniteConfiguration<Page>,
) {
  const list = usePages(getKey, options);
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
    const listKey = `${PAGED_KEY}${firstPath}`;
    const list = cache.get(listKey);
    const pages = list?.data as Page[] | undefined;
    if (!pages?.[0]) {
      // The first answer is on its way and may not know of the change yet.
      if (list?.isValidating) mutate(listKey, pages, { revalidate: false });
      return;
    }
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
  const { cache } = useRequestCache();
  const refetchList = useRefetchList();
  return (isWanted: (firstPath: string) => boolean) => {
    for (const key of cache.keys()) {
      if (key.startsWith(PAGED_KEY) && isWanted(key.slice(PAGED_KEY.length))) refetchList(key);
    }
  };
}

function useRefetchList() {
  const { cache, mutate } = useRequestCache();
  return (listKey: string) => {
    markAllPages(cache, listKey);
    void mutate(listKey);
  };
}

// The mark with which the cache's own lists ask for all their pages.
function markAllPages(cache: PersistedCache, listKey: string) {
  const list = cache.get(listKey);
  if (list) cache.set(listKey, { ...list, _i: true } as State<unknown>);
}
