import { useEffect, useLayoutEffect, useState } from 'react';
import useSWR from 'swr';

import { usePullToRefresh } from '#/components/pull';
import { uniqueBy } from '#/rules/unique-by';

import { PAGED_KEY, type CacheState, type PersistedCache } from './cache';
import { fetchCached, useRequestCache } from './request-cache';

/** An answer that holds a list under the list's own name; an empty one may be missing or null. */
export type ListAnswer<Name extends string, Item> = { [name in Name]?: Item[] | null };

/** One page of a paged list: the items under the list's own name, and what leads to the next page. */
export type ListPage<Name extends string, Item> = ListAnswer<Name, Item> & AnyPage;

type AnyPage = {
  /** The query of the next page. */
  searchQueryNext?: string | null;
  /** Few lists have this in its place: the next page has the query of the first, and this with it. */
  nextPageToken?: string | null;
};

type PagesOptions<Page> = {
  fetcher?: (path: string) => Promise<Page>;
  /** Shows the pages of the list before until the first of this one is there. */
  keepPreviousData?: boolean;
  /** Loads page after page until the last one. */
  loadsAll?: boolean;
  /** Forgets, when the screen opens, how far the member had gone back in the list. */
  startsAnew?: boolean;
};

/**
 * The pages of a list that are loaded so far, and what loads more of them. They stand together in one entry of the
 * cache, which also says how many are wanted.
 */
export function usePages<Page extends AnyPage>(
  firstPath: string | null | undefined,
  { fetcher = fetchCached, keepPreviousData, loadsAll = false, startsAnew = false }: PagesOptions<Page> = {},
) {
  const { cache, mutate } = useRequestCache();
  const resetList = useResetList();
  const pull = usePullToRefresh(() => resetList(firstPath ?? ''));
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
    cache.set(key, { ...cache.get(key), _e: edits } as CacheState);
    // Stores a response with the edits made meanwhile, unless the cache was purged or a later request has begun.
    const store = (fetched: Page[]) => {
      if (getEdits(cache, key) !== edits) return;
      const edited = edits.splice(0).reduce((now, edit) => edit(now), fetched);
      void mutate(key, edited, { revalidate: false });
    };
    try {
      let path = getPagePath(key, pages);
      while (path && pages.length < getWanted(cache, key)) {
        pages.push(await fetcher(path));
        path = getPagePath(key, pages);
      }
    } catch (error) {
      // What is new shows although a further page has failed. What it has moved there stands on the old pages.
      const isNews = JSON.stringify(pages) !== JSON.stringify(known.slice(0, pages.length));
      // Behind as many pages the old ones would lead where these do, which counts as the end.
      if (isNews && known.length > 0) store(pages.length < known.length ? [...pages, ...known] : pages);
      throw error;
    }
    // The cache itself drops the response to a request during which the list was edited.
    if (edits.length > 0) store(pages);
    return pages;
  };
  const { data, error, isLoading, isValidating } = useSWR<Page[], unknown>(listKey, fetchPages, {
    keepPreviousData,
    revalidateOnFocus: false,
    // Fetches again after an edit that came between the end of `fetchPages` and the cache's storing of the response.
    onDiscarded: (key) => {
      if (!cache.get(key)?.isValidating && getEdits(cache, key)?.length) void mutate(key);
    },
  });
  const pages = data ?? NO_PAGES;
  if (isValidating !== wasValidating) {
    setWasValidating(isValidating);
    if (!isValidating && data && !error) setAnswerCount(answerCount + 1);
  }

  const hasMore = listKey !== null && pages.length > 0 && getPagePath(listKey, pages) !== null;
  const loadMore = () => {
    if (!hasMore) return;
    cache.set(listKey, { ...cache.get(listKey), _l: pages.length + 1 } as CacheState);
    // While the pages are asked for anew, the next one follows them.
    if (cache.get(listKey)?.isValidating) return;
    // After a failure what is known may be old as well.
    if (!error) growing.add(listKey);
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
    /** How often the platform has told it since the screen opened; until then it is as it was known before. */
    answerCount,
    hasMore,
    /** A further page is on its way. One that has failed is not: reaching the end again asks for it again. */
    isLoadingMore: hasMore && isValidating && getWanted(cache, listKey) > pages.length,
    loadMore,
    /** Back to a first page that is asked for anew. */
    ...pull,
    retry: () => void resetList(firstPath ?? ''),
  };
}

/** The items of all loaded pages of a list. */
export function usePagedItems<Item extends object>(
  firstPath: string | null | undefined,
  name: string,
  options?: PagesOptions<ListPage<string, Item>>,
) {
  const { pages, ...list } = usePages<ListPage<string, Item>>(firstPath, options);
  const { error, hasMore, isLoading, loadMore } = list;
  const items = uniqueBy(
    pages.flatMap((page) => page[name] ?? []),
    (item) => ('id' in item ? item.id : item),
  );
  // Nothing that can be scrolled, but not the end.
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

/** Loads on while so few of the items are shown, after a search say, that the member can't scroll to the end. */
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

/** Back to the first page of a list, asked for anew. */
export function useResetList() {
  const { cache, mutate } = useRequestCache();
  return async (firstPath: string) => {
    const listKey = `${PAGED_KEY}${firstPath}`;
    keepFirstPage(cache, listKey);
    void mutate(listKey, cache.get(listKey)?.data, { revalidate: false });
    await mutate(listKey);
  };
}

/**
 * Edits the loaded pages of a list in place, without fetching. While they are being fetched the edit is made to the
 * response as well, which may hold the change already: made twice, it must do no harm. Answers whether the list is, or
 * will be, there.
 */
export function useEditPages() {
  const { cache, mutate } = useRequestCache();
  return <Page extends AnyPage>(firstPath: string, edit: (pages: Page[]) => Page[]): boolean => {
    const listKey = `${PAGED_KEY}${firstPath}`;
    const pages = getPages<Page>(cache, listKey);
    const isFetching = cache.get(listKey)?.isValidating ?? false;
    if (isFetching) getEdits(cache, listKey)?.push(edit);
    const isExpected = isFetching || pages.length > 0;
    if (isExpected) void mutate(listKey, pages[0] && edit(pages), { revalidate: false });
    return isExpected;
  };
}

// The same at each drawing: a new one would count as new data.
const NO_PAGES: never[] = [];

// Lists that keep the pages they have, and ask for those that are missing.
const growing = new Set<string>();

function getPages<Page>(cache: PersistedCache, listKey: string): Page[] {
  return (cache.get(listKey)?.data as Page[] | undefined) ?? [];
}

function getEdits(cache: PersistedCache, listKey: string) {
  return (cache.get(listKey) as CacheState | undefined)?._e;
}

function getWanted(cache: PersistedCache, listKey: string): number {
  return (cache.get(listKey) as CacheState | undefined)?._l ?? 1;
}

/** The path of the page that follows those; none after the last, nor where the platform would lead in a circle. */
export function getPagePath(listKey: string, pages: AnyPage[]): string | null {
  const firstPath = listKey.slice(PAGED_KEY.length);
  const getNext = ({ nextPageToken, searchQueryNext }: AnyPage) => {
    const [path = '', query] = firstPath.split('?');
    if (searchQueryNext) return `${path}?${searchQueryNext}`;
    const token = nextPageToken && new URLSearchParams({ nextPageToken }).toString();
    return token ? `${path}?${[token, query].filter(Boolean).join('&')}` : null;
  };
  const paths = [firstPath, ...pages.map(getNext)];
  const next = paths.pop() ?? null;
  return paths.includes(next) ? null : next;
}

function keepFirstPage(cache: PersistedCache, listKey: string) {
  growing.delete(listKey);
  const list = cache.get(listKey);
  if (list)
    cache.set(listKey, {
      ...list,
      data: (list.data as unknown[] | undefined)?.slice(0, 1),
      _l: 1,
    } as CacheState);
}
