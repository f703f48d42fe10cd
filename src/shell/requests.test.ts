import { afterEach, expect, test, vi } from 'vitest';

import { fetchGet, fetchPost, isAbortError, makeNetworkFetchers } from './requests';

vi.mock('#/device/build', () => ({ build: { urlApi: 'https://api' } }));

afterEach(() => void vi.unstubAllGlobals());

function stubFetch(answer: () => Promise<Response>) {
  const fetch = vi.fn<(address: string, options: RequestInit) => Promise<Response>>(answer);
  vi.stubGlobal('fetch', fetch);
  return () => fetch.mock.calls[0]![1];
}

test('a caller can replace the client header, not the network header', async () => {
  const getSent = stubFetch(async () => Response.json({ ok: 1 }));
  const headers = { 'lunvara-client': 'test', 'lunvara-network-id': 'other' };
  await makeNetworkFetchers('demo').fetchNetworkPost('/a', undefined, { headers });
  expect(getSent()).toEqual({
    method: 'POST',
    credentials: 'include',
    headers: { 'Content-Type': 'application/json', 'lunvara-client': 'test', 'lunvara-network-id': 'demo' },
    signal: expect.any(AbortSignal),
    body: undefined,
  });
});

test.each([
  [204, null, undefined],
  [200, '{"a":1}', { a: 1 }],
])('a response %s with the body %s', async (status, body, answer) => {
  stubFetch(async () => new Response(body, { status }));
  expect(await fetchPost('/a', {})).toEqual(answer);
});

test.each([
  [
    'an error of the platform',
    409,
    '{"message":"No","details":{"exception":"E"},"id":7}',
    { message: 'No', status: 409, details: { exception: 'E' }, id: 7 },
  ],
  ['an error without words', 401, 'null', { message: '', status: 401 }],
  ['a web page', 502, '<html>', { name: 'SyntaxError' }],
])('%s', async (_, status, body, error) => {
  stubFetch(async () => new Response(body, { status }));
  await expect(fetchGet('/a')).rejects.toMatchObject(error);
});

test('an aborted request differs from a failed connection', async () => {
  // Phones throw the same plain error for both.
  stubFetch(async () => {
    throw new Error('fetch failed');
  });
  const controller = new AbortController();
  const request = () => fetchGet('/a', { signal: controller.signal }).catch((error: unknown) => error);
  expect(await request()).toMatchObject({ message: '', details: { exception: 'EXCEPTION_FETCH_FAILED' } });
  controller.abort();
  expect(isAbortError(await request())).toBe(true);
});

test('a response that breaks off or times out counts as a failed connection', async () => {
  const noConnection = { message: '', details: { exception: 'EXCEPTION_FETCH_FAILED' } };
  const broken = new ReadableStream({
    start(controller) {
      controller.enqueue(new TextEncoder().encode('{"a":'));
      controller.error(new Error('terminated'));
    },
  });
  stubFetch(async () => new Response(broken));
  await expect(fetchGet('/a')).rejects.toMatchObject(noConnection);

  vi.useFakeTimers();
  vi.stubGlobal(
    'fetch',
    (_: string, { signal }: { signal: AbortSignal }) =>
      new Promise((_resolve, reject) => signal.addEventListener('abort', () => reject(signal.reason))),
  );
  const waiting = expect(fetchGet('/a')).rejects.toMatchObject(noConnection);
  await vi.advanceTimersByTimeAsync(60_000);
  await waiting;
  vi.useRealTimers();
});
