import { build } from '#/device/build';

/** An error response, or no response. */
export class ErrorWithFields extends Error {
  /** HTTP status; absent if the response got lost. */
  status?: number;
  /** `exception` is the platform's code; some codes have more fields. */
  details?: Record<string, unknown>;
}

export type RequestOptions = Omit<RequestInit, 'method' | 'body' | 'headers'> & {
  headers?: Record<string, string>;
  /** In milliseconds. */
  timeout?: number;
};

export const fetchGet = <Answer>(path: string, options?: RequestOptions) =>
  request<Answer>('GET', path, undefined, options);
export const fetchPost = <Answer>(path: string, body?: unknown, options?: RequestOptions) =>
  request<Answer>('POST', path, body, options);
export const fetchPut = <Answer>(path: string, body?: unknown, options?: RequestOptions) =>
  request<Answer>('PUT', path, body, options);
export const fetchPatch = <Answer>(path: string, body?: unknown, options?: RequestOptions) =>
  request<Answer>('PATCH', path, body, options);
export const fetchDelete = <Answer>(path: string, body?: unknown, options?: RequestOptions) =>
  request<Answer>('DELETE', path, body, options);

/** The request functions with the network's header, which a caller's header cannot replace. */
export function makeNetworkFetchers(networkId: string) {
  const scoped = (options?: RequestOptions): RequestOptions => ({
    ...options,
    headers: { ...options?.headers, 'lunvara-network-id': networkId },
  });
  return {
    fetchNetworkGet: <Answer>(path: string, options?: RequestOptions) =>
      fetchGet<Answer>(path, scoped(options)),
    fetchNetworkPost: <Answer>(path: string, body?: unknown, options?: RequestOptions) =>
      fetchPost<Answer>(path, body, scoped(options)),
    fetchNetworkPut: <Answer>(path: string, body?: unknown, options?: RequestOptions) =>
      fetchPut<Answer>(path, body, scoped(options)),
    fetchNetworkPatch: <Answer>(path: string, body?: unknown, options?: RequestOptions) =>
      fetchPatch<Answer>(path, body, scoped(options)),
    fetchNetworkDelete: <Answer>(path: string, body?: unknown, options?: RequestOptions) =>
      fetchDelete<Answer>(path, body, scoped(options)),
  };
}

/** Downloads a file with the member's session. Its address may lie outside the API. */
export async function fetchFile(address: string, options?: RequestOptions): Promise<Uint8Array<ArrayBuffer>> {
  const { ok, status, content } = await send(
    address,
    { credentials: 'include', ...options },
    async (response) => new Uint8Array(await response.arrayBuffer()),
  );
  if (ok) return content;
  throw Object.assign(getErrorWithFields(undefined), { status });
}

async function request<Answer>(
  method: string,
  path: string,
  body: unknown,
  options: RequestOptions = {},
): Promise<Answer> {
  const { ok, status, date, content } = await send(
    `${build.urlApi}${path}`,
    {
      credentials: 'include',
      ...options,
      method,
      headers: {
        'lunvara-client': 'member',
        ...(method !== 'GET' && { 'Content-Type': 'application/json' }),
        // Phones cache too, but ignore the `cache` option.
        ...(options.cache === 'no-cache' && { 'Cache-Control': 'no-cache' }),
        ...options.headers,
      },
      body: body === undefined ? undefined : JSON.stringify(body),
    },
    (response) => response.text(),
  );
  readPlatformClock(date, method !== 'GET');
  if (status === 204) return undefined as Answer;
  const answer = parseAnswer(content);
  if (ok) return answer as Answer;
  if (status === 401) for (const listener of unauthorizedListeners) listener(path);
  throw Object.assign(getErrorWithFields(answer), { status });
}

/** Removes the nulls that deleted records leave in lists. */
function parseAnswer(content: string): unknown {
  if (!/[[,]\s*null/.test(content)) return JSON.parse(content);
  return JSON.parse(content, (_, value: unknown) =>
    Array.isArray(value) ? value.filter((entry) => entry !== null) : value,
  );
}

/** The platform's time when `performance.now()` was 0. `Date.now()` jumps when the clock is set. */
let clockStart: number | undefined;

/** The current time on the platform's clock, or slightly earlier. */
export const getPlatformTime = () =>
  clockStart === undefined ? Date.now() : Math.round(clockStart + performance.now());

/** GETs may come from the phone's HTTP cache with an old date, so they only move the clock forward. */
function readPlatformClock(date: string | null, isNew: boolean) {
  const start = Date.parse(date ?? '') - performance.now();
  if (isNew ? !Number.isNaN(start) : start > (clockStart ?? -Infinity)) clockStart = start;
}

const unauthorizedListeners = new Set<(path: string) => void>();

/** Calls back at every 401. Returns the function that unsubscribes. */
export function onUnauthorized(listener: (path: string) => void): () => void {
  unauthorizedListeners.add(listener);
  return () => void unauthorizedListeners.delete(listener);
}

/** Phones have no timeout of their own, and run only a few requests at a time. */
const RESPONSE_TIMEOUT = 60_000;

/** Fetches a whole response. One that breaks off or times out counts as none. */
async function send<Content>(
  address: string,
  { signal, timeout = RESPONSE_TIMEOUT, ...options }: RequestInit & Pick<RequestOptions, 'timeout'>,
  read: (response: Response) => Promise<Content>,
) {
  const deadline = new AbortController();
  const timer = setTimeout(() => deadline.abort(), timeout);
  try {
    const response = await fetch(address, {
      ...options,
      signal: signal ? AbortSignal.any([signal, deadline.signal]) : deadline.signal,
    });
    return {
      ok: response.ok,
      status: response.status,
      date: response.headers.get('date'),
      content: await read(response),
    };
  } catch {
    // Phones throw a plain error for an abort.
    if (signal?.aborted) throw signal.reason;
    throw getErrorWithFields({ details: { exception: 'EXCEPTION_FETCH_FAILED' } });
  } finally {
    clearTimeout(timer);
  }
}

/** Makes an error from a response's body. */
export function getErrorWithFields(body: unknown): ErrorWithFields {
  const fields = typeof body === 'object' && body !== null ? (body as Record<string, unknown>) : {};
  const { message, stack: _stack, name: _name, ...rest } = fields;
  return Object.assign(new ErrorWithFields(typeof message === 'string' ? message : ''), rest);
}

export function isAbortError(error: unknown): boolean {
  return error instanceof Error && error.name === 'AbortError';
}

export function getStatus(error: unknown): number | undefined {
  return error instanceof ErrorWithFields ? error.status : undefined;
}
