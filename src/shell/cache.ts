import type { Cache, State } from 'swr';

import type { Storage } from '#/device/storage';

/** The part of the request cache that survives a restart, what was used last at its end. */
type CacheEntries = [key: string, state: CacheState][];

// `_l` is how many pages of a paged list are wanted, `_e` the edits made while they are fetched.
export type CacheState = State<unknown> & { _l?: number; _e?: ((pages: never[]) => object[])[] };

export type PersistedCache = Cache & {
  /** Stores at once what waits to be stored. */
  flush(): void;
  /** After a start that crashed: the next one shall be clean, unless the cache is emptied before. */
  distrust(isDistrusted: boolean): void;
};

const STORAGE_KEY = 'persist:swr';
const VERSION = 5;

/** With it begin the keys of paged lists; the path of the first page follows. */
export const PAGED_KEY = '$inf$';

const storedKeys = {
  endings: ['/auth/v1.0/account', '/companies/v1.0/my', '/memberships/v1.4/my', '/widgets/v1.0'],
  contents: [
    '/benefits/categories/v1?',
    '/companies/v1.0?',
    '/events/tickets/v1/',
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
  ],
};

/** What the last run of the app stored; nothing when that is damaged or of another form. */
export function readSWRCache({ storage }: { storage?: Storage }): CacheEntries {
  try {
    const stored: unknown = JSON.parse(storage?.read(STORAGE_KEY) ?? '{}');
    if (!isRecord(stored) || stored.version !== VERSION || !Array.isArray(stored.endpoints)) return [];
    return stored.endpoints.flatMap((entry: unknown): CacheEntries => {
      if (!Array.isArray(entry)) return [];
      const [key, state] = entry as unknown[];
      // An answer can be null: that of the account, when nobody is signed in.
      if (typeof key !== 'string' || !isRecord(state) || typeof state.data !== 'object') return [];
      // The cache takes an entry that says nothing about it for one that loads for the first time.
      const restored = { data: state.data, isLoading: false };
      if (!key.startsWith(PAGED_KEY)) return [[key, restored]];
      // A list without a page counts as not loaded: edits of its first page would have nothing to edit.
      const isLoaded = Array.isArray(state.data) && isRecord(state.data[0]);
      return isLoaded ? [[key, { ...restored, _l: 1 }]] : [];
    });
  } catch (error) {
    console.warn('The stored request cache cannot be read:', error);
    return [];
  }
}

/**
 * The store of the request cache: a map that begins with the restored entries and stores the chosen ones
 * after each change.
 */
export function persistSWRProvider({ cache, storage }: { cache: CacheEntries; storage?: Storage }) {
  return (): PersistedCache => {
    const entries = new Map<string, CacheState>(cache);
    const used = new Set(entries.keys());
    let timer: ReturnType<typeof setTimeout> | undefined;
    let isTrusted = true;

    const flush = () => {
      clearTimeout(timer);
      if (timer === undefined) return;
      timer = undefined;
      try {
        const stored = isTrusted ? [...used].filter(isStoredKey).slice(-MOST_STORED) : [];
        storage?.write(STORAGE_KEY, serializeCache(stored.map((key) => [key, entries.get(key)])));
      } catch (error) {
        console.warn('The request cache could not be stored:', error);
      }
    };
    // Changes come in bursts, several for each answer, and the whole text may be megabytes: one write for a burst.
    const changed = (key: string) => {
      if (isStoredKey(key)) timer ??= setTimeout(flush, WRITE_DELAY);
    };

    return {
      flush,
      distrust(isDistrusted) {
        isTrusted = !isDistrusted;
        timer ??= setTimeout(flush, WRITE_DELAY);
        if (isDistrusted) flush();
      },
      keys: () => entries.keys(),
      get: (key) => entries.get(key),
      set: (key, state) => {
        const before = entries.get(key);
        entries.set(key, state as CacheState);
        used.delete(key);
        used.add(key);
        // A request that begins or ends changes flags alone, which are not stored.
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

/** Each start reads all of it, and every month of a calendar that was ever in view is an entry. */
const MOST_STORED = 200;

function serializeCache(entries: [key: string, state?: CacheState][]): string {
  const endpoints = entries.flatMap(([key, state]) =>
    state?.data === undefined ? [] : `[${JSON.stringify(key)},${serializeState(key, state.data)}]`,
  );
  return `{"endpoints":[${endpoints.join(',')}],"version":${VERSION}}`;
}

function isStoredKey(key: string): boolean {
  return (
    storedKeys.endings.some((ending) => key.endsWith(ending)) ||
    storedKeys.contents.some((content) => key.includes(content))
  );
}

// Most entries are the same at each write; their text is kept beside their data.
const serializedStates = new WeakMap<object, string>();

function serializeState(key: string, data: unknown): string {
  const known = isRecord(data) ? serializedStates.get(data) : undefined;
  if (known) return known;
  const isPaged = key.startsWith(PAGED_KEY);
  const state = isPaged ? { data: Array.isArray(data) ? data.slice(0, 1) : [], _l: 1 } : { data };
  const text = JSON.stringify(state);
  if (isRecord(data)) serializedStates.set(data, text);
  return text;
}

function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null;
}
