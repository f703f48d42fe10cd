// @vitest-environment happy-dom
import { act, createElement, useEffect, type ReactNode } from 'react';
// @ts-expect-error -- the types of React for browsers are not installed
import { createRoot } from 'react-dom/client';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { ACCOUNT_PATH } from './queries';
import { RequestCacheProvider, useRequestCache } from './request-cache';
import { markSignedOut, useMemberState, useWatchMember } from './session';

vi.mock('#/device/build', () => ({ build: { networkId: 'demo', urlApi: 'https://api' } }));
vi.mock('#/components/navigation', () => ({ useRoute: () => ({ key: 'page' }) }));
vi.mock('#/device/app-state', () => ({ onReturnToForeground: () => () => {}, useAppStateChange: () => {} }));
vi.mock('#/device/storage', () => ({ storage: undefined }));

let mutate: ReturnType<typeof useRequestCache>['mutate'];
let write: (text: string) => void;
let watch: ReturnType<typeof useWatchMember>;

function App({ isFieldShown }: { isFieldShown: boolean }) {
  const cache = useRequestCache();
  useEffect(() => void ({ mutate } = cache));
  return isFieldShown && createElement(Field);
}

function Field() {
  const [text, edit] = useMemberState('comment', '');
  const watchMember = useWatchMember();
  useEffect(() => {
    write = (typed) => edit(() => typed);
    watch = watchMember;
  });
  return text;
}

let root: { render(node: ReactNode): void; unmount(): void };

const show = (isFieldShown: boolean) =>
  act(async () =>
    root.render(createElement(RequestCacheProvider, null, createElement(App, { isFieldShown }))),
  );
const setAccount = (account: object | null | undefined) =>
  act(async () => void mutate(ACCOUNT_PATH, account, { revalidate: false }));
const enter = (id: string) => setAccount({ user: { id } });

beforeEach(async () => {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  vi.stubGlobal('fetch', () => new Promise(() => {}));
  document.body.innerHTML = '<div></div>';
  root = createRoot(document.body.firstElementChild!);
  await show(false);
  await enter('nora');
  await show(true);
});

afterEach(() => act(async () => root.unmount()));

test.each([
  ['nothing', 'Hello', ''],
  ['something else', 'Bye', 'Bye'],
])('after typing %s while the session was expired, the member\'s draft is "%s"', async (_, shown, typed) => {
  await act(async () => write('Hello'));
  await show(false);
  await setAccount(null);
  await show(true);
  await act(async () => write(typed));
  await enter('nora');
  expect(document.body.textContent).toBe(shown);
});

test('a task sees that another member signed in, and that the account is still loading', async () => {
  const member = watch();
  expect([member.isKnown(), member.hasLeft()]).toEqual([true, false]);
  await setAccount(null);
  // The session may only have expired.
  expect([member.isKnown(), member.hasLeft()]).toEqual([true, false]);
  await setAccount(undefined);
  expect(member.isKnown()).toBe(false);
  await enter('tomasz');
  expect([member.isKnown(), member.hasLeft()]).toEqual([true, true]);
});

test('a task sees that its member signed out', async () => {
  const takeStep = watch;
  await show(false);
  markSignedOut();
  await setAccount(null);
  expect(takeStep().hasLeft()).toBe(true);
  await show(true);
  await enter('nora');
  expect(watch().hasLeft()).toBe(false);
});
