import { useEffect, useLayoutEffect, useState } from 'react';
import type { State } from 'swr';
import useSWRInfinite, { type SWRInfiniteConfiguration } from 'swr/infinite';

import { PAGED_KEY, type PersistedCache } from './cache';
import { useRequestCache } from './request-cache';

/** An answer that holds a list under the list's own name; an empty one may be missing or null. */
export type ListAnswer<Name extends string, Item> = { [name in Name]?: Item[] | null };

/** One page of a paged list: the items under the list's own name, and the query of the next page. */
export type ListPage<Name extends string, Item> = ListAnswer<Name, Item> & {
  searchQueryNext?: string | null;
  /** Few lists have this in its place. */
  nextPageToken?: string | null;
};

type AnyPage = { searchQueryNext?: string | null };

/** The path of a page, which the one before it tells; none after the last. */
type GetPageKey<Page> = (index: number, previous: Page | null) => string | null;

/** The path of the page that follows one. */
type GetNextPath<Page> = (page: Page, firstPath: string) => string | null;

/** The keys of a paged list; nothing loads without a first path. */
function getPageKey<Page extends AnyPage>(
  firstPath: string | null | undefined,
  getNextPath: GetNextPath<Page> = getSearchPath,
): GetPageKey<Page> {
  return (index, previous) => {
    if (!firstPath || index === 0) return firstPath || null;
    return previous && getNextPath(previous, firstPath);
  };
}

function getSearchPath({ searchQueryNext }: AnyPage, firstPath: string): string | null {
  const isQuery = typeof searchQueryNext === 'string' && searchQueryNext !== '';
  return isQuery ? `${firstPath.split('?')[0]}?${searchQueryNext}` : null;
}

type PagesOptions<Page> = Pick<
  SWRInfiniteConfiguration<Page>,
  'fetcher' | 'keepPreviousData' | 'revalidateFirstPage'
> & {
  /** For a list that tells of its next page in another way. */
  getNextPath?: GetNextPath<Page>;
  /** Loads page after page until the last one. */
  loadsAll?: boolean;
  /** Forgets, when the screen opens, how far the member had gone back in the list. */
  startsAnew?: boolean;
};

/** The pages of a list that are loaded so far, and what loads more of them. */
export function usePages<Page extends AnyPage>(
  firstPath: string | null | undefined,
  { getNextPath, loadsAll = false, startsAnew = false, ...options }: PagesOptions<Page> = {},
) {
  const { cache } = useRequestCache();
  const resetList = useResetList();
  const refetchList = useRefetchList();
  const [isRefreshing, setIsRefreshing] = useState(false);

  const getKey = getPageKey(firstPath, getNextPath);
  const listKey = `${PAGED_KEY}${firstPath ?? ''}`;
  useLayoutEffect(() => {
    if (startsAnew) forgetFurtherPages(cache, listKey);
  }, [cache, listKey, startsAnew]);
  useLayoutEffect(() => {
    if (getNextPath) unusualLists.set(listKey, getNextPath as GetNextPath<AnyPage>);
    // The cache by itself shows the old pages for good when the list is drawn twice before it has asked.
    markAllPages(cache, listKey);
  }, [cache, getNextPath, listKey]);
  const {
    data: pages = NO_PAGES,
    error,
    isLoading,
    isValidating,
    setSize,
    size,
  } = useSWRInfinite<Page, unknown>(getKey, {
    revalidateFirstPage: false,
    revalidateOnMount: true,
    revalidateOnFocus: false,
    // An edit makes the cache drop the answer that was on its way, with all that was new in it.
    onDiscarded: (key) => {
      if (!cache.get(key)?.isValidating) void refetchList(key);
    },
    ...options,
  });

  const hasMore = findNextKey(getKey, pages) !== null;
  // With so many pages the end was reached while they were asked for anew. The list does not tell of it again.
  const [endedAt, setEndedAt] = useState<number>();
  const isMoreDue = loadsAll || endedAt === pages.length;
  const loadMore = () => {
    if (isValidating) setEndedAt(pages.length);
    else if (hasMore) void setSize(pages.length + 1);
  };
  useEffect(() => {
    if (isMoreDue && hasMore && !isValidating && !error) void setSize(pages.length + 1);
  }, [error, hasMore, isMoreDue, isValidating, pages.length, setSize]);

  return {
    pages,
    error,
    isLoading: isLoading && !error,
    hasMore,
    /** A further page is on its way. One that has failed is not: reaching the end again asks for it again. */
    isLoadingMore: hasMore && isValidating && (size > pages.length || endedAt === pages.length),
    loadMore,
    /** Back to a first page that is asked for anew. */
    async refresh() {
      setIsRefreshing(true);
      await resetList(firstPath ?? '');
      setIsRefreshing(false);
    },
    isRefreshing,
    retry: () => void resetList(firstPath ?? ''),
  };
}

/** The items of all loaded pages of a list, each once: a list that grows while it is read repeats some. */
export function usePagedItems<Item extends object>(
  firstPath: string | null | undefined,
  name: string,
  options?: PagesOptions<ListPage<string, Item>>,
) {
  const { pages, ...list } = usePages<ListPage<string, Item>>(firstPath, options);
  const getId = (item: Item) => ('id' in item ? item.id : item);
  const items = new Map(pages.flatMap((page) => (page[name] ?? []).map((item) => [getId(item), item])));
  return { ...list, items: [...items.values()] };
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

/** Asks again for every loaded page of the paged lists that are on a screen. */
export function useRefetchLists() {
  const { cache } = useRequestCache();
  const refetchList = useRefetchList();
  return (isWanted: (firstPath: string) => boolean) => {
    for (const key of Array.from(cache.keys())) {
      if (key.startsWith(PAGED_KEY) && isWanted(key.slice(PAGED_KEY.length))) void refetchList(key);
    }
  };
}

/** Back to the first page of a list, asked for anew. The further ones are forgotten: their paths will be the same. */
export function useResetList() {
  const { cache, mutate } = useRequestCache();
  const refetchList = useRefetchList();
  return async (firstPath: string) => {
    const listKey = `${PAGED_KEY}${firstPath}`;
    forgetFurtherPages(cache, listKey);
    void mutate(listKey, cache.get(listKey)?.data, { revalidate: false });
    await refetchList(listKey);
  };
}

/**
 * Edits the loaded pages of a paged list in place, without fetching. The cache holds each page a second time under
 * its own path and rebuilds the list from those when it grows, so both are changed.
 */
export function useEditPages() {
  const { cache, mutate } = useRequestCache();
  return <Page extends AnyPage>(firstPath: string, edit: (pages: Page[]) => Page[]) => {
    const listKey = `${PAGED_KEY}${firstPath}`;
    const list = cache.get(listKey);
    const pages = list?.data as Page[] | undefined;
    if (!pages?.[0]) {
      // The first answer is on its way and may not know of the change yet.
      if (list?.isValidating) void mutate(listKey, pages, { revalidate: false });
      return;
    }
    const keys = getPageKeys(cache, listKey);
    const edited = edit(pages);
    void mutate(listKey, edited, { revalidate: false });
    edited.forEach((page, index) => {
      const key = keys[index];
      if (key && page !== pages[index]) void mutate(key, page, { revalidate: false });
    });
  };
}

// The same at each drawing: a new one would count as new data.
const NO_PAGES: never[] = [];

// Lists that tell of their next page in a way of their own, by their key.
const unusualLists = new Map<string, GetNextPath<AnyPage>>();

/** The paths under which the cache holds the pages of a list, and that of the page after them. */
export function getPageKeys(cache: PersistedCache, listKey: string): string[] {
  const pages = (cache.get(listKey)?.data ?? []) as AnyPage[];
  const getKey = getPageKey(listKey.slice(PAGED_KEY.length), unusualLists.get(listKey));
  return [null, ...pages].flatMap((previous, index) => getKey(index, previous) ?? []);
}

/** Nothing after the last page, nor where the platform would lead in a circle. */
function findNextKey<Page>(getKey: GetPageKey<Page>, pages: Page[]): string | null {
  const last = pages.at(-1);
  const next = last === undefined ? null : getKey(pages.length, last);
  const isKnown = pages.some((_, index) => getKey(index, pages[index - 1] ?? null) === next);
  return isKnown ? null : next;
}

function forgetFurtherPages(cache: PersistedCache, listKey: string) {
  const list = cache.get(listKey);
  const pages = (list?.data ?? []) as AnyPage[];
  for (const key of getPageKeys(cache, listKey).slice(1)) cache.delete(key);
  if (list) cache.set(listKey, { ...list, data: pages[0] && [pages[0]], _l: 1 } as State<unknown>);
}

function useRefetchList() {
  const { cache, mutate } = useRequestCache();
  return (listKey: string) => {
    markAllPages(cache, listKey);
    return mutate(listKey);
  };
}

// The mark with which the cache's own lists ask for all their pages.
function markAllPages(cache: PersistedCache, listKey: string) {
  const list = cache.get(listKey);
  if (list) cache.set(listKey, { ...list, _i: true } as State<unknown>);
}
