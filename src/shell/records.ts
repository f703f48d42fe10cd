import { PAGED_KEY } from './cache';
import type { ListAnswer } from './pages';
import { extendQuery, useQuery, useRequestCache } from './request-cache';
import { getStatus } from './requests';

type CachedList = { path: string; name: string };

type Located = { id: string; locationRef?: string | null; organizationRef?: string | null };

/**
 * One record of a location, for a screen of its own: the copy from a cached list until its own answer is there, which
 * stays when it can't be asked for again.
 */
export function useRecord<Item extends Located>({
  path,
  name,
  id,
  list,
  locationId,
  isHiddenByFailure = false,
}: {
  /** Nothing is asked without one. */
  path: string | null;
  /** Under which name the answer holds the record. */
  name: string;
  id: string;
  /** The list that may have it already. */
  list?: CachedList;
  /** A link can name a location and the record of another one, with another time zone and other prices. */
  locationId?: string;
  /** After a failed request no copy is shown, neither a list's nor an earlier response. */
  isHiddenByFailure?: boolean;
}) {
  const findCachedRecord = useFindCachedRecord();
  const query = useQuery<Partial<Record<string, Item | null>>>(path);
  const { data, error } = query;
  const own = data?.[name] ?? undefined;
  const status = getStatus(error);
  const isRefused = [401, 403, 404].includes(status ?? 0);
  const isHidden = isRefused || (isHiddenByFailure && Boolean(error));
  const found = isHidden ? undefined : data ? own : list && findCachedRecord<Item>(list, id);
  const home = found?.locationRef ?? found?.organizationRef;
  const isElsewhere = Boolean(locationId && home && home !== locationId);
  return extendQuery(query, {
    record: isElsewhere ? undefined : found,
    /** The record is the platform's answer, not an older copy. */
    isOwnAnswer: own !== undefined && !isElsewhere,
    isNotFound: isElsewhere || status === 404 || (data !== undefined && !own),
  });
}

/** A record as a cached list has it, paged or not. */
export function useFindCachedRecord() {
  const findCachedRecords = useFindCachedRecords();
  return <Item extends { id: string }>(list: CachedList, id: string): Item | undefined =>
    findCachedRecords<Item>(list).find((item) => item.id === id);
}

/** What a cached list holds so far. */
export function useFindCachedRecords() {
  // A new function at each drawing: the compiler would keep what one that stays the same has found.
  'use no memo';
  const { cache } = useRequestCache();
  return <Item>(list: CachedList): Item[] => {
    const pages = cache.get(`${PAGED_KEY}${list.path}`)?.data ?? [cache.get(list.path)?.data];
    return (pages as (ListAnswer<string, Item> | undefined)[]).flatMap((page) => page?.[list.name] ?? []);
  };
}
