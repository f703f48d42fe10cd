import { useState } from 'react';

import { PAGED_KEY } from './cache';
import type { ListAnswer } from './pages';
import { extendQuery, useQuery, useRequestCache } from './request-cache';
import { getStatus } from './requests';

type CachedList = { path: string; name: string };

/**
 * One record. Until its own response comes, the copy from a cached list. A failed refetch keeps the record,
 * unless the status is 401, 403 or 404.
 */
export function useRecord<Item extends { id: string }>({
  path,
  name,
  id,
  list,
  isHiddenByFailure = false,
}: {
  /** If null, no request. */
  path: string | null;
  /** Name of the record in the response. */
  name: string;
  id: string;
  /** A list that may have a copy. */
  list?: CachedList;
  /** A failed request hides what was cached before the mount. */
  isHiddenByFailure?: boolean;
}) {
  const findCachedRecord = useFindCachedRecord();
  const query = useQuery<Partial<Record<string, Item | null>>>(path);
  const { data, isValidating } = query;
  // An error from before the mount doesn't count while the request runs again.
  const [errorBefore] = useState(query.error);
  const error = isValidating && query.error === errorBefore ? undefined : query.error;
  // What has loaded since the mount stays if a refetch fails.
  const [isFresh, setIsFresh] = useState(false);
  if (data && !isValidating && !query.error && !isFresh) setIsFresh(true);
  const own = data?.[name] ?? undefined;
  const status = getStatus(error);
  const isRefused = [401, 403, 404].includes(status ?? 0);
  const isHidden = isRefused || (isHiddenByFailure && Boolean(error) && !isFresh);
  return extendQuery(query, {
    error,
    isLoading: isValidating && data === undefined && !error,
    record: isHidden ? undefined : data ? own : list && findCachedRecord<Item>(list, id),
    /** The record is not a copy from a cached list. */
    isOwnAnswer: own !== undefined,
    isNotFound: status === 404 || (data !== undefined && !own),
  });
}

/** Finds a record in a cached list, paged or not. */
export function useFindCachedRecord() {
  const findCachedRecords = useFindCachedRecords();
  return <Item extends { id: string }>(list: CachedList, id: string): Item | undefined =>
    findCachedRecords<Item>(list).find((item) => item.id === id);
}

/** The items of a cached list. */
export function useFindCachedRecords() {
  // Returns a new function each render: the compiler would cache the results of a stable one.
  'use no memo';
  const { cache } = useRequestCache();
  return <Item>(list: CachedList): Item[] => {
    const pages = cache.get(`${PAGED_KEY}${list.path}`)?.data ?? [cache.get(list.path)?.data];
    return (pages as (ListAnswer<string, Item> | undefined)[]).flatMap((page) => page?.[list.name] ?? []);
  };
}
