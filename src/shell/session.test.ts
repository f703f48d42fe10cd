// @vitest-environment happy-dom
import { act, createElement, useEffect } from 'react';
// @ts-expect-error -- the types of React for browsers are not installed
import { createRoot } from 'react-dom/client';
import { expect, test, vi } from 'vitest';

import { ACCOUNT_PATH } from './queries';
import { RequestCacheProvider, useRequestCache } from './request-cache';
import { useMemberState } from './session';

vi.mock('#/device/build', () => ({ build: { networkId: 'demo', urlApi: 'https://api' } }));
vi.mock('#/device/app-state', () => ({ onReturnToForeground: () => () => {}, useAppStateChange: () => {} }));
vi.mock('#/device/storage', () => ({ storage: undefined }));

let mutate: ReturnType<typeof useRequestCache>['mutate'];
let write: (text: string) => void;

function App({ isFieldShown }: { isFieldShown: boolean }) {
  const cache = useRequestCache();
  useEffect(() => void ({ mutate } = cache));
  return isFieldShown && createElement(Field);
}

function Field() {
  const [text, edit] = useMemberState('comment', '');
  useEffect(() => void (write = (typed) => edit(() => typed)));
  return text;
}

test.each([
  ['nothing', 'Hello', ''],
  ['something else', 'Bye', 'Bye'],
])(
  'a member whose session ended, and who has typed %s since, signs in and finds "%s"',
  async (_, shown, typed) => {
    vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
    vi.stubGlobal('fetch', () => new Promise(() => {}));
    document.body.innerHTML = '<div></div>';
    const root = createRoot(document.body.firstElementChild!);
    const show = (isFieldShown: boolean) =>
      act(async () =>
        root.render(createElement(RequestCacheProvider, null, createElement(App, { isFieldShown }))),
      );
    const enter = (userId?: string) =>
      act(
        async () =>
          void mutate(ACCOUNT_PATH, userId ? { user: { id: userId } } : null, { revalidate: false }),
      );

    await show(false);
    await enter('nora');
    await show(true);
    await act(async () => write('Hello'));
    await show(false);
    await enter();
    await show(true);
    await act(async () => write(typed));
    await enter('nora');
    expect(document.body.textContent).toBe(shown);
    await act(async () => root.unmount());
  },
);
