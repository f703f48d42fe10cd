import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';

import { createCaller } from './caller.ts';
import { type Demo, startDemo } from './server.ts';
import { MAIN_MEMBER_EMAIL } from './world/people.ts';

let demo: Demo;
beforeAll(async () => {
  demo = await startDemo();
});
beforeEach(() => demo.reset());
afterAll(() => demo.close());

test('fails the given number of requests, and records all of them', async () => {
  const call = createCaller(demo, MAIN_MEMBER_EMAIL);
  demo.fail({ method: 'PUT', path: '/users/v1.0/my', exception: 'EXCEPTION_EMAIL_NOT_VALID', times: 2 });
  const save = () => call('PUT', '/users/v1.0/my', { user: { name: 'N.' } });
  expect((await call('GET', '/users/v1.0/user-tomasz')).status).toBe(200);
  expect(await save()).toMatchObject({
    status: 500,
    body: { details: { exception: 'EXCEPTION_EMAIL_NOT_VALID' } },
  });
  expect((await save()).status).toBe(500);
  expect((await save()).body.user.name).toBe('N.');
  expect(demo.requests().map(({ method }) => method)).toEqual(['GET', 'PUT', 'PUT', 'PUT']);
  expect(demo.requests()[1]).toMatchObject({ path: '/users/v1.0/my', body: { user: { name: 'N.' } } });
});

test('can respond slowly, with a web page, or never, and can go offline', async () => {
  const ask = (signal?: AbortSignal) => fetch(`${demo.url}/api/mobile/v1.0/version`, { signal });
  demo.fail({ path: '/mobile', delay: 60 });
  const start = performance.now();
  expect((await ask()).status).toBe(400);
  expect(performance.now() - start).toBeGreaterThan(50);

  demo.fail({ path: '/mobile', status: 502, body: '<h1>Bad gateway</h1>' });
  const page = await ask();
  expect([page.status, page.headers.get('Content-Type'), await page.text()]).toEqual([
    502,
    'text/html',
    '<h1>Bad gateway</h1>',
  ]);

  demo.fail({ path: '/mobile', hang: true });
  await expect(ask(AbortSignal.timeout(100))).rejects.toThrow('timeout');

  demo.setOnline({ online: false });
  await expect(ask()).rejects.toThrow('fetch failed');
  demo.setOnline({ online: true });
  expect((await ask()).status).toBe(400);
});

test('offers the same controls over HTTP as in tests', async () => {
  const post = (name: string, body?: unknown) =>
    fetch(`${demo.url}/demo/${name}`, { method: 'POST', body: JSON.stringify(body) });
  const text = 'Is this thing on?';
  expect((await post('writeMessage', { from: 'user-tomasz', to: MAIN_MEMBER_EMAIL, text })).status).toBe(200);
  const chats = await createCaller(demo, MAIN_MEMBER_EMAIL)('GET', '/chats/v1.0');
  expect(chats.body.chats[0].lastMessage.text).toBe(text);
  expect((await post('writeMessage', { from: 'nobody', to: 'user-tomasz', text })).status).toBe(400);
  expect((await post('constructor')).status).toBe(404);
  expect((await (await fetch(`${demo.url}/demo/requests`)).json()).length).toBe(1);
});
