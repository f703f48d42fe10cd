import { useState } from 'react';

import { PAGED_KEY } from './cache';
import type { ListAnswer } from './pages';
import { extendQuery, useQuery, useRequestCache } from './request-cache';
import { getStatus } from './requests';

type CachedList = { path: string; name: string };

/**
 * One record. Until its own response comes, the copy from a cached list, which only a 404 hides. A failed
 * refetch keeps the record, unless the status is 401, 403 or 404.
 */
export function useRecord<Item extends { id: string }>({
  path,
  name,
  id,
  list,
  isHiddenByFailure = false,
}: {
  path: string | null;
  name: string;
  id: string;
  list?: CachedList;
  /** Any failure hides the list's copy. */
  isHiddenByFailure?: boolean;
}) {
  const findCachedRecord = useFindCachedRecord();
  const query = useQuery<Partial<Record<string, Item | null>>>(path);
  const { data, isValidating } = query;
  // An error from before the mount doesn't count while the request runs again.
  const [errorBefore] = useState(query.error);
  const error = isValidating && query.error === errorBefore ? undefined : query.error;
  const own = data?.[name] ?? undefined;
  const status = getStatus(error);
  const isHidden = data
    ? [401, 403, 404].includes(status ?? 0)
    : status === 404 || (isHiddenByFailure && Boolean(error));
  return extendQuery(query, {
    error,
    isLoading: isValidating && data === undefined && !error,
    record: isHidden ? undefined : data ? own : list && findCachedRecord<Item>(list, id),
    isOwnAnswer: own !== undefined,
    isNotFound: status === 404 || (data !== undefined && !own),
  });
}

export function useFindCachedRecord() {
  const findCachedRecords = useFindCachedRecords();
  return <Item extends { id: string }>(list: CachedList, id: string): Item | undefined =>
    findCachedRecords<Item>(list).find((item) => item.id === id);
}

export function useFindCachedRecords() {
  // Returns a new function each render: the compiler would cache the results of a stable one.
  'use no memo';
  const { cache } = useRequestCache();
  return <Item>(list: CachedList): Item[] => {
    const pages = cache.get(`${PAGED_KEY}${list.path}`)?.data ?? [cache.get(list.path)?.data];
    return (pages as (ListAnswer<string, Item> | undefined)[]).flatMap((page) => page?.[list.name] ?? []);
  };
}
