import { build } from '#/device/build';

/** An error response, or no response. */
export class ErrorWithFields extends Error {
  /** HTTP status; undefined if no response came. */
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
  const { ok, status, content } = await send(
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
  if (status === 204) return undefined as Answer;
  const answer: unknown = JSON.parse(content);
  if (ok) return answer as Answer;
  throw Object.assign(getErrorWithFields(answer), { status });
}

/** Phones have no timeout of their own, and run few requests at a time: lost ones would block the others. */
const RESPONSE_TIMEOUT = 60_000;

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

export function getErrorWithFields(body: unknown): ErrorWithFields {
  const { message, ...fields } = (body ?? {}) as { message?: string | null };
  return Object.assign(new ErrorWithFields(message ?? ''), fields);
}

export function isAbortError(error: unknown): boolean {
  return error instanceof Error && error.name === 'AbortError';
}

export function getStatus(error: unknown): number | undefined {
  return error instanceof ErrorWithFields ? error.status : undefined;
}
