// @vitest-environment happy-dom
import { act, createElement, useEffect, useState, type ReactNode } from 'react';
// @ts-expect-error -- the types of React for browsers are not installed
import { createRoot } from 'react-dom/client';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { usePurgeCache, useRefetchAll, useRefetchFamilies } from './cache-resets';
import { useEditRecords } from './cached-records';
import { useEditPages, usePages } from './pages';
import { NETWORK_PATH, RequestCacheProvider, useQuery, useRefetch, useRequestCache } from './request-cache';

vi.mock('#/device/build', () => ({ build: { networkId: 'demo', urlApi: 'https://api' } }));
vi.mock('#/device/app-state', () => ({ onReturnToForeground: () => () => {}, useAppStateChange: () => {} }));
vi.mock('#/device/storage', () => ({ storage: undefined }));

type Page = { items: string[]; searchQueryNext?: string };

let root: { render(node: ReactNode): void; unmount(): void };
let tools: ReturnType<typeof useTools>;
let list: ReturnType<typeof usePages<Page>>;
const waiting = new Map<string, (answer: Response) => void>();

const useTools = () => ({
  cache: useRequestCache().cache,
  editPages: useEditPages(),
  editRecords: useEditRecords(),
  purgeCache: usePurgeCache(),
  refetchAll: useRefetchAll(),
  refetch: useRefetch(),
  refetchFamilies: useRefetchFamilies(),
});

function App({ isListShown = true }) {
  const { data } = useQuery<{ title: string }>('/networks/v1.0/demo');
  const appTools = useTools();
  useEffect(() => void (tools = appTools));
  return [data?.title ?? 'nowhere', isListShown && createElement(List, { key: 1 })];
}

function List() {
  const [, drawAgain] = useState(false);
  // oxlint-disable-next-line react/set-state-in-effect -- screens often render twice at first
  useEffect(() => drawAgain(true), []);
  const chats = usePages<Page>('/chats', { loadsAll: true });
  useEffect(() => void (list = chats));
  return chats.pages.map(({ items }) => ` ${items.join(' ')}`);
}

async function show(props?: { isListShown: boolean }) {
  await act(async () => root.render(createElement(RequestCacheProvider, null, createElement(App, props))));
}

const nextFrame = () => act(async () => new Promise((resolve) => requestAnimationFrame(() => resolve())));
const shown = () => document.body.textContent;

async function answer(path: string, body: unknown) {
  expect([...waiting.keys()]).toContain(path);
  const give = waiting.get(path)!;
  waiting.delete(path);
  await act(async () => give(Response.json(body)));
}

beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  vi.stubGlobal(
    'fetch',
    (address: string) =>
      new Promise((resolve) => void waiting.set(address.replace('https://api', ''), resolve)),
  );
  waiting.clear();
  document.body.innerHTML = '<div></div>';
  root = createRoot(document.body.firstElementChild!);
  await show();
  await answer('/networks/v1.0/demo', { title: 'demo' });
  await answer('/chats', { items: ['b'], searchQueryNext: 'page=2' });
  await answer('/chats?page=2', { items: ['a'] });
  expect(shown()).toBe('demo b a');
});

afterEach(async () => {
  await act(async () => root.unmount());
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const add = (item: string) =>
  tools.editPages<Page>('/chats', ([first, ...others]) =>
    first && !first.items.includes(item)
      ? [{ ...first, items: [item, ...first.items] }, ...others]
      : [first!, ...others],
  );

test('an edit of a list that is being fetched shows at once and in the response', async () => {
  await act(async () => tools.refetchFamilies(['/chats']));
  await answer('/chats', { items: ['c', 'b'], searchQueryNext: 'page=2' });
  await act(async () => add('d'));
  expect(shown()).toBe('demo d b a');
  await answer('/chats?page=2', { items: ['a'] });
  expect(shown()).toBe('demo d c b a');

  await act(async () => tools.purgeCache([NETWORK_PATH]));
  await act(async () => add('d'));
  await answer('/chats', { items: ['c', 'b'] });
  expect(shown()).toBe('demo d c b');
  expect(waiting.size).toBe(0);
});

test('a list refetches when it is mounted again', async () => {
  await show({ isListShown: false });
  await act(async () => vi.advanceTimersByTime(2000));
  await show();
  await nextFrame();
  await answer('/chats', { items: ['c', 'b', 'a'] });
  expect(shown()).toBe('demo c b a');
});

test('a list that wants its next page as soon as it is mounted again refetches the first, too', async () => {
  await show({ isListShown: false });
  await act(async () => tools.editPages<Page>('/chats', (pages) => pages.slice(0, 1)));
  await show();
  await nextFrame();
  await answer('/chats', { items: ['c'] });
  expect(shown()).toBe('demo c');
});

test("a purge clears the last member's data and drops pending responses", async () => {
  await act(async () => tools.refetchFamilies(['/chats']));
  const giveLate = waiting.get('/chats')!;
  await act(async () => add('edit'));
  await act(async () => tools.purgeCache([NETWORK_PATH]));
  expect(shown()).toBe('demo');
  await show({ isListShown: false });
  await show();
  await act(async () => giveLate(Response.json({ items: ['late'], searchQueryNext: 'page=2' })));
  await answer('/chats', { items: ['new'] });
  expect(shown()).toBe('demo new');
});

test('a refetched list starts at page one', async () => {
  await act(async () => tools.refetchAll());
  await answer('/chats', { items: ['c'], searchQueryNext: 'page=2' });
  expect(shown()).toBe('demo c');
  await answer('/chats?page=2', { items: ['b'] });
  expect(shown()).toBe('demo c b');
  expect(waiting.size).toBe(0);
});

test('a list of all pages keeps them while it is pulled, and after a failed try', async () => {
  await act(async () => list.onRefresh());
  await act(async () => waiting.get('/chats')!(new Response('{}', { status: 500 })));
  await act(async () => list.retry());
  await answer('/chats', { items: ['c'], searchQueryNext: 'page=2' });
  expect(shown()).toBe('demo b a');
  await answer('/chats?page=2', { items: ['b'] });
  expect(shown()).toBe('demo c b');
});

test('`changeRecord` changes a record once', async () => {
  type Chat = { id: string; likes: number };
  const page = { chats: [{ id: 'a', likes: 1 }], searchQueryNext: 'page=2' };
  await act(async () => tools.refetchFamilies(['/chats']));
  await answer('/chats', { items: ['b'], ...page });
  await answer('/chats?page=2', { items: ['a'], chats: [{ id: 'c', likes: 5 }] });
  const like = (chat: Chat) => ({ ...chat, likes: chat.likes + 1 });
  await act(async () => tools.editRecords.changeRecord<Chat>('/chats', 'chats', 'a', like));
  const read = (path: string) => tools.cache.get(path)?.data;
  const [liked, other] = [{ chats: [{ id: 'a', likes: 2 }] }, { chats: [{ id: 'c', likes: 5 }] }];
  expect(read('$inf$/chats')).toMatchObject([liked, other]);
});

test('a list loads its next page by `nextPageToken`', async () => {
  await act(async () => tools.refetchFamilies(['/chats']));
  await answer('/chats', { items: ['b'], nextPageToken: 'a b' });
  await answer('/chats?nextPageToken=a+b', { items: ['a'] });
  expect(shown()).toBe('demo b a');
});

test('`useRefetch` throws when the request fails', async () => {
  const ask = () => {
    const told = tools.refetch<{ title: string }>(NETWORK_PATH);
    return told.then(
      (network) => network?.title,
      (error: { status?: number }) => error.status,
    );
  };
  const failed = ask();
  await act(async () => waiting.get(NETWORK_PATH)!(new Response('{}', { status: 500 })));
  expect(await failed).toBe(500);
  waiting.clear();
  const answered = ask();
  await answer(NETWORK_PATH, { title: 'new' });
  expect(await answered).toBe('new');
});

test('after a further page has failed, a refetch starts at the first page', async () => {
  await act(async () => tools.refetchFamilies(['/chats']));
  await answer('/chats', { items: ['b'], searchQueryNext: 'page=2' });
  await answer('/chats?page=2', { items: ['a'], searchQueryNext: 'page=3' });
  await act(async () => waiting.get('/chats?page=3')!(new Response('{}', { status: 500 })));
  waiting.clear();
  await act(async () => tools.refetchFamilies(['/chats']));
  await answer('/chats', { items: ['c', 'b'] });
  expect(shown()).toBe('demo c b');
});
