import { useEffect, useLayoutEffect, useState } from 'react';
import useSWR from 'swr';

import { usePullToRefresh } from '#/components/pull';
import { uniqueBy } from '#/rules/unique-by';

import { PAGED_KEY, type StoredCache } from './cache';
import { fetchForCache, useRequestCache } from './request-cache';

/** An empty list may be missing or null. */
export type ListAnswer<Name extends string, Item> = { [name in Name]?: Item[] | null };

export type ListPage<Name extends string, Item> = ListAnswer<Name, Item> & AnyPage;

type AnyPage = {
  searchQueryNext?: string | null;
  /** Replaces `searchQueryNext` in the list of visits. Is added to the first page's query. */
  nextPageToken?: string | null;
};

type PagesOptions = {
  keepPreviousData?: boolean;
  loadsAll?: boolean;
  /** On mount, drops all pages but the first. */
  startsAnew?: boolean;
};

export function usePages<Page extends AnyPage>(
  firstPath: string | null | undefined,
  { keepPreviousData, loadsAll = false, startsAnew = false }: PagesOptions = {},
) {
  const { cache, mutate } = useRequestCache();
  const resetList = useResetList();
  const refetch = () => resetList(firstPath ?? '', { keepsPages: loadsAll });
  const pull = usePullToRefresh(refetch);
  const [answerCount, setAnswerCount] = useState(0);
  const [wasValidating, setWasValidating] = useState(false);
  const listKey = firstPath ? `${PAGED_KEY}${firstPath}` : null;
  useLayoutEffect(() => {
    if (startsAnew && listKey) keepFirstPage(cache, listKey);
  }, [cache, listKey, startsAnew]);

  const fetchPages = async (key: string) => {
    const known = getPages<Page>(cache, key);
    const pages = growing.delete(key) ? [...known] : [];
    const edits: ((pages: Page[]) => Page[])[] = [];
    cache.set(key, { ...cache.get(key), edits });
    let path = getPagePath(key, pages);
    while (path && pages.length < getWanted(cache, key)) {
      pages.push(await fetchForCache<Page>(path));
      path = getPagePath(key, pages);
    }
    // The cache drops the response of a list edited meanwhile, so it is stored here, with the edits.
    // A purge removes `edits`: then the response stays dropped.
    if (edits.length > 0 && cache.get(key)?.edits === edits) {
      const edited = edits.reduce((now, edit) => edit(now), pages);
      void mutate(key, edited, { revalidate: false });
    }
    return pages;
  };
  const { data, error, isLoading, isValidating } = useSWR<Page[], unknown>(listKey, fetchPages, {
    keepPreviousData,
    revalidateOnFocus: false,
  });
  const pages = data ?? NO_PAGES;
  if (isValidating !== wasValidating) {
    setWasValidating(isValidating);
    if (!isValidating && data && !error) setAnswerCount(answerCount + 1);
  }

  const hasMore = listKey !== null && pages.length > 0 && getPagePath(listKey, pages) !== null;
  const loadMore = () => {
    if (!hasMore) return;
    cache.set(listKey, { ...cache.get(listKey), _l: pages.length + 1 });
    // The running request will load this page, too.
    if (cache.get(listKey)?.isValidating) return;
    // Cached pages, and those known before a failure, may be outdated: refetches them, too.
    if (answerCount > 0 && !error) growing.add(listKey);
    void mutate(listKey);
  };
  const isMoreDue = loadsAll && hasMore && !isValidating && !error;
  useEffect(() => {
    if (isMoreDue) loadMore();
  });

  return {
    pages,
    error,
    isLoading: isLoading && !error,
    isValidating,
    /** Successful loads since the screen mounted; at 0 the pages are still the cached ones. */
    answerCount,
    hasMore,
    isLoadingMore: hasMore && isValidating && getWanted(cache, listKey) > pages.length,
    loadMore,
    ...pull,
    retry: () => void refetch(),
  };
}

export function usePagedItems<Item extends object>(
  firstPath: string | null | undefined,
  name: string,
  options?: PagesOptions,
) {
  const { pages, ...list } = usePages<ListPage<string, Item>>(firstPath, options);
  const { error, hasMore, isLoading, loadMore } = list;
  const items = uniqueBy(
    pages.flatMap((page) => page[name] ?? []),
    (item) => ('id' in item ? item.id : item),
  );
  // An empty list can't be scrolled to load more.
  const isStillEmpty = items.length === 0 && hasMore && !error;
  useEffect(() => {
    if (isStillEmpty) loadMore();
  });
  return {
    ...list,
    hasMore: hasMore && items.length > 0,
    isLoading: isLoading || isStillEmpty,
    items,
  };
}

export function useFillScreen(
  { hasMore, loadMore, error }: Pick<ReturnType<typeof usePages>, 'error' | 'hasMore' | 'loadMore'>,
  shownCount: number,
) {
  const isShort = hasMore && !error && shownCount < SCREENFUL;
  useEffect(() => {
    if (isShort) loadMore();
  });
  return { isSearching: isShort };
}

const SCREENFUL = 12;

export function useResetList() {
  const { cache, mutate } = useRequestCache();
  return async (firstPath: string, { keepsPages = false } = {}) => {
    const listKey = `${PAGED_KEY}${firstPath}`;
    // A list that loads all pages may sort rows of the last one to its top.
    if (!keepsPages) keepFirstPage(cache, listKey);
    void mutate(listKey, cache.get(listKey)?.data, { revalidate: false });
    await mutate(listKey);
  };
}

/**
 * Edits must be idempotent: one made during a request is repeated on the response, which may include it.
 * Returns whether the list is loaded or loading.
 */
export function useEditPages() {
  const { cache, mutate } = useRequestCache();
  return <Page extends AnyPage>(firstPath: string, edit: (pages: Page[]) => Page[]): boolean => {
    const listKey = `${PAGED_KEY}${firstPath}`;
    const pages = getPages<Page>(cache, listKey);
    const { edits, isValidating: isFetching = false } = cache.get(listKey) ?? {};
    if (isFetching) edits?.push(edit);
    const isExpected = isFetching || pages.length > 0;
    if (isExpected) void mutate(listKey, pages[0] && edit(pages), { revalidate: false });
    return isExpected;
  };
}

const NO_PAGES: never[] = [];

// Lists whose next request only fetches the missing pages.
const growing = new Set<string>();

function getPages<Page>(cache: StoredCache, listKey: string): Page[] {
  return (cache.get(listKey)?.data as Page[] | undefined) ?? [];
}

function getWanted(cache: StoredCache, listKey: string): number {
  return cache.get(listKey)?._l ?? 1;
}

function getPagePath(listKey: string, pages: AnyPage[]): string | null {
  const firstPath = listKey.slice(PAGED_KEY.length);
  const last = pages.at(-1);
  if (!last) return firstPath;
  const [path = '', query] = firstPath.split('?');
  if (last.searchQueryNext) return `${path}?${last.searchQueryNext}`;
  if (!last.nextPageToken) return null;
  const token = new URLSearchParams({ nextPageToken: last.nextPageToken }).toString();
  return `${path}?${[token, query].filter(Boolean).join('&')}`;
}

function keepFirstPage(cache: StoredCache, listKey: string) {
  growing.delete(listKey);
  const list = cache.get(listKey);
  if (list) cache.set(listKey, { ...list, data: (list.data as unknown[] | undefined)?.slice(0, 1), _l: 1 });
}
