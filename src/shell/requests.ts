import { build } from '#/device/build';

/** What every failed request throws. */
export class ErrorWithFields extends Error {
  /** HTTP status; absent when the app itself made the error. */
  status?: number;
  /** `exception` is the platform's code; some codes bring values for their message. */
  details?: ErrorDetails;
}

export type ErrorDetails = {
  exception?: string;
  bookingPeriod?: string;
  maximumTime?: number;
  minimumTime?: number;
  maxSize?: string;
  [field: string]: unknown;
};

export type RequestOptions = Omit<RequestInit, 'method' | 'body' | 'headers'> & {
  headers?: Record<string, string>;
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
    fetchNetworkGet: <Answer>(path: string, options?: RequestOptions) => fetchGet<Answer>(path, scoped(options)),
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

async function request<Answer>(
  method: string,
  path: string,
  body: unknown,
  options: RequestOptions = {},
): Promise<Answer> {
  try {
    const response = await send(`${build.urlApi}${path}`, {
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
    });
    // Without content there is nothing to parse; callers of such paths expect nothing.
    if (response.status === 204) return undefined as Answer;
    const answer: unknown = await response.json();
    if (response.ok) return answer as Answer;
    const error = getErrorWithFields(answer);
    error.status = response.status;
    throw error;
  } catch (error) {
    // Only browsers say of an aborted request that it was aborted.
    throw options.signal?.aborted ? options.signal.reason : error;
  }
}

async function send(address: string, options: RequestInit): Promise<Response> {
  try {
    return await fetch(address, options);
  } catch {
    throw getErrorWithFields({ details: { exception: 'EXCEPTION_FETCH_FAILED' } });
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
