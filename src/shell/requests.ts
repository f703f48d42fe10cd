import { build } from '#/device/build';

/** What every failed request throws. */
export class ErrorWithFields extends Error {
  /** HTTP status; absent when the app itself made the error. */
  status?: number;
  /** `exception` is the platform's code; some codes bring values for their message. */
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

/** What stands at an address that need not be one of the API's, read with the member's session. */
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
        // Phones keep answers too, but know no `cache` option.
        ...(options.cache === 'no-cache' && { 'Cache-Control': 'no-cache' }),
        ...options.headers,
      },
      body: body === undefined ? undefined : JSON.stringify(body),
    },
    (response) => response.text(),
  );
  readPlatformClock(date, method !== 'GET');
  // Without content there is nothing to parse; callers of such paths expect nothing.
  if (status === 204) return undefined as Answer;
  const answer = parseAnswer(content);
  if (ok) return answer as Answer;
  if (status === 401) for (const listener of unauthorizedListeners) listener(path);
  throw Object.assign(getErrorWithFields(answer), { status });
}

/** Deleted records can leave empty places in a list, of which no screen knows. */
function parseAnswer(content: string): unknown {
  if (!/[[,]\s*null/.test(content)) return JSON.parse(content);
  return JSON.parse(content, (_, value: unknown) =>
    Array.isArray(value) ? value.filter((entry) => entry !== null) : value,
  );
}

/** The platform's time when the device's steady clock began: its owner can set the other one by hand. */
let clockStart: number | undefined;

/** The time by which the platform dates its records, or a moment before. */
export const getPlatformTime = () =>
  clockStart === undefined ? Date.now() : Math.round(clockStart + performance.now());

/** Phones keep answers, but for those to changes, with the date that they had: by now it is that late, or later. */
function readPlatformClock(date: string | null, isNew: boolean) {
  const start = Date.parse(date ?? '') - performance.now();
  if (isNew ? !Number.isNaN(start) : start > (clockStart ?? -Infinity)) clockStart = start;
}

const unauthorizedListeners = new Set<(path: string) => void>();

/** Calls back when the platform refuses a request for want of a session. Returns what ends it. */
export function onUnauthorized(listener: (path: string) => void): () => void {
  unauthorizedListeners.add(listener);
  return () => void unauthorizedListeners.delete(listener);
}

/** The phone itself would wait for ever, and it keeps only a few requests under way at a time. */
const RESPONSE_TIMEOUT = 60_000;

/** The whole answer. One that breaks off, or takes too long, counts as none. */
async function send<Content>(
  address: string,
  { signal, timeout = RESPONSE_TIMEOUT, ...options }: RequestInit & Pick<RequestOptions, 'timeout'>,
  read: (response: Response) => Promise<Content>,
) {
  const clock = new AbortController();
  const timer = setTimeout(() => clock.abort(), timeout);
  try {
    const response = await fetch(address, {
      ...options,
      signal: signal ? AbortSignal.any([signal, clock.signal]) : clock.signal,
    });
    return {
      ok: response.ok,
      status: response.status,
      date: response.headers.get('date'),
      content: await read(response),
    };
  } catch {
    // Only browsers say of an aborted request that it was aborted.
    if (signal?.aborted) throw signal.reason;
    throw getErrorWithFields({ details: { exception: 'EXCEPTION_FETCH_FAILED' } });
  } finally {
    clearTimeout(timer);
  }
}

/** An error with the fields of an answer's body. */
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
