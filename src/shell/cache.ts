import type { Cache, State } from 'swr';

import type { Storage } from '#/device/storage';

type CacheEntries = [key: string, state: CacheState][];

type CacheState = State<unknown> & {
  /** Of a paged list: how many pages are wanted. */
  _l?: number;
  /** Of a paged list: the edits made during its request. */
  edits?: ((pages: never[]) => object[])[];
};

export type StoredCache = Omit<Cache, 'get' | 'set'> & {
  get(key: string): CacheState | undefined;
  set(key: string, state: CacheState): void;
  flush(): void;
};

const STORAGE_KEY = 'persist:swr';
const VERSION = 5;

export const PAGED_KEY = '$inf$';

// Parts of the paths that features request. If one changes only there, its data is no longer stored.
const storedKeys = {
  endings: ['/auth/v1.0/account', '/companies/v1.0/my', '/memberships/v1.4/my', '/widgets/v1.0'],
  contents: [
    '/benefits/categories/v1?',
    '/companies/v1.0?',
    '/floors/v1.0?',
    '/integrations/brivo/v1.0/locks?',
    '/integrations/kisi/v1.0/locks?',
    '/memberships/v1.5?',
    '/networks/v1.0',
    '/notifications/badges/v1.0',
    '/organizations/v1.0',
    '/resources/v1.0?',
    '/shop/categories/v1?',
    '/visitors/v1.0/requests?',
    '$inf$/benefits/v1?',
    '$inf$/chats/v1.0',
    '$inf$/events/v1?',
    '$inf$/feed/posts/v1?',
    '$inf$/shop/products/v1?',
    '$inf$/support/tickets/v1?',
    '$inf$/visitors/visits/v1?',
    // Messages of chats.
    'unsent ',
  ],
};

export function readSWRCache({ storage }: { storage?: Storage }): CacheEntries {
  try {
    const { endpoints, version } = JSON.parse(storage?.read(STORAGE_KEY) ?? '{}') as {
      endpoints?: CacheEntries;
      version?: number;
    };
    if (!endpoints || version !== VERSION) return [];
    // Without `isLoading` the cache takes an entry for one that loads for the first time.
    return endpoints.map(([key, { data, _l }]) => [key, { data, _l, isLoading: false }]);
  } catch (error) {
    console.warn('The stored request cache cannot be read:', error);
    return [];
  }
}

export function persistSWRProvider({ cache, storage }: { cache: CacheEntries; storage?: Storage }) {
  return (): StoredCache => {
    const entries = new Map<string, CacheState>(cache);
    let timer: ReturnType<typeof setTimeout> | undefined;

    const flush = () => {
      clearTimeout(timer);
      timer = undefined;
      try {
        storage?.write(STORAGE_KEY, serializeCache([...entries].filter(([key]) => isStoredKey(key))));
      } catch (error) {
        console.warn('The request cache could not be stored:', error);
      }
    };
    // One write for a burst of changes: the whole text may be megabytes.
    const changed = (key: string) => {
      if (isStoredKey(key)) timer ??= setTimeout(flush, WRITE_DELAY);
    };

    return {
      flush,
      keys: () => entries.keys(),
      get: (key) => entries.get(key),
      set: (key, state) => {
        const before = entries.get(key);
        entries.set(key, state);
        if (before?.data !== state.data) changed(key);
      },
      delete: (key) => {
        entries.delete(key);
        changed(key);
      },
    };
  };
}

const WRITE_DELAY = 1000;

function serializeCache(entries: CacheEntries): string {
  const endpoints = entries.flatMap(([key, { data }]) =>
    data === undefined ? [] : `[${JSON.stringify(key)},${serializeState(key, data as object | null)}]`,
  );
  return `{"endpoints":[${endpoints.join(',')}],"version":${VERSION}}`;
}

function isStoredKey(key: string): boolean {
  return (
    storedKeys.endings.some((ending) => key.endsWith(ending)) ||
    storedKeys.contents.some((content) => key.includes(content))
  );
}

const serializedStates = new WeakMap<object, string>();

function serializeState(key: string, data: object | null): string {
  if (!data) return '{"data":null}';
  const known = serializedStates.get(data);
  if (known) return known;
  const isPaged = key.startsWith(PAGED_KEY);
  const text = JSON.stringify(isPaged ? { data: (data as unknown[]).slice(0, 1), _l: 1 } : { data });
  serializedStates.set(data, text);
  return text;
}
