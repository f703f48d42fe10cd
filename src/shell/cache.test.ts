import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';

import { persistSWRProvider, readSWRCache } from './cache';

function makeStorage(text?: string) {
  const values = new Map(text === undefined ? [] : [['persist:swr', text]]);
  return {
    read: (key: string) => values.get(key),
    write: vi.fn((key: string, value: string) => void values.set(key, value)),
  };
}

const account = ['/auth/v1.0/account', { data: { user: { id: '1' } }, isValidating: true }];

describe('restoring the cache', () => {
  beforeEach(() => void vi.spyOn(console, 'warn').mockImplementation(() => {}));
  afterEach(() => void vi.restoreAllMocks());

  test.each([
    ['nothing stored', undefined],
    ['another version', JSON.stringify({ endpoints: [account], version: 4 })],
    ['no JSON', '{"endpoints":['],
    ['entries that are no list', JSON.stringify({ endpoints: { a: 1 }, version: 5 })],
    [
      'damaged entries',
      JSON.stringify({ endpoints: [null, 1, ['a'], [1, {}], ['b', { data: 3 }]], version: 5 }),
    ],
  ])('%s: an empty cache', (_, text) => expect(readSWRCache({ storage: makeStorage(text) })).toEqual([]));

  test.each([{ user: { id: '1' } }, null])('%j comes back, without the state of an old request', (data) => {
    const endpoints = [['/auth/v1.0/account', { data, isValidating: true }]];
    const storage = makeStorage(JSON.stringify({ endpoints, version: 5 }));
    expect(readSWRCache({ storage })).toEqual([['/auth/v1.0/account', { data, isLoading: false }]]);
  });
});

describe('storing the cache', () => {
  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => void vi.useRealTimers());

  const stored = (storage: ReturnType<typeof makeStorage>) =>
    JSON.parse(storage.read('persist:swr') ?? 'null') as unknown;

  test('a burst of changes is one write, of `storedKeys` only, with the first page of lists', () => {
    const storage = makeStorage();
    const cache = persistSWRProvider({ cache: [], storage })();
    // The Wi-Fi password is stored, too: members need it before they have a connection.
    const organizations = [{ id: '7', wifiPassword: 'secret' }];
    cache.set('/organizations/v1.0', { data: { organizations } });
    cache.set('/room_bookings/v1.3?a=1', { data: { bookings: [] } });
    cache.set('/companies/v1.1/4', { data: { company: {} } });
    cache.set('$inf$/chats/v1.0', { data: [{ chats: [1] }, { chats: [2] }], _l: 2 });
    expect(storage.write).not.toHaveBeenCalled();
    vi.runAllTimers();
    expect(storage.write).toHaveBeenCalledTimes(1);
    expect(stored(storage)).toEqual({
      endpoints: [
        ['/organizations/v1.0', { data: { organizations } }],
        ['$inf$/chats/v1.0', { data: [{ chats: [1] }], _l: 1 }],
      ],
      version: 5,
    });
  });

  test('with a full storage the cache still works', () => {
    const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
    const storage = makeStorage();
    storage.write.mockImplementation(() => {
      throw new Error('QuotaExceededError');
    });
    const cache = persistSWRProvider({ cache: [], storage })();
    cache.set('/widgets/v1.0', { data: { widgets: [] } });
    vi.runAllTimers();
    expect(cache.get('/widgets/v1.0')).toEqual({ data: { widgets: [] } });
    expect(warn).toHaveBeenCalled();
    warn.mockRestore();
  });
});
