import type { Demo } from './server.ts';

export function createCaller(demo: Demo, email?: string) {
  const session = email === undefined ? undefined : demo.signIn({ email });
  const headers = {
    'lunvara-client': 'member',
    'lunvara-network-id': 'demo',
    'Content-Type': 'application/json',
    ...(session === undefined ? {} : { Cookie: `${session.name}=${session.value}` }),
  };
  return async (method: string, path: string, body?: unknown, more: Record<string, string> = {}) => {
    const response = await fetch(`${demo.url}/api${path}`, {
      method,
      headers: { ...headers, ...more },
      body: body === undefined ? undefined : JSON.stringify(body),
    });
    const text = await response.text();
    return {
      status: response.status,
      headers: response.headers,
      body: text === '' ? undefined : JSON.parse(text),
    };
  };
}
