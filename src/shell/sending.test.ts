// @vitest-environment happy-dom
import { act, createElement, useEffect } from 'react';
// @ts-expect-error -- the types of React for browsers are not installed
import { createRoot } from 'react-dom/client';
import { beforeEach, expect, test, vi } from 'vitest';

import { CalledOffError } from '#/rules/exceptions';

import { ErrorWithFields } from './requests';
import { useSendOnce, type IsNew } from './sending';

/**
 * Outlives the mounted form, so a form opened later reads what an earlier one wrote, as after a
 * restart.
 */
const stored = new Map<string, string>();
vi.mock('#/device/build', () => ({ build: {} }));
vi.mock('#/device/storage', () => ({
  storage: {
    // Looked up only when called: `vi.mock` is hoisted, so the factory itself must not touch
    // `stored` before it is initialised.
    read: (key: string) => stored.get(key),
    write: (key: string, value: string) => stored.set(key, value),
  },
}));
vi.mock('./queries', () => ({ useAccountUserId: () => 'nora' }));
vi.mock('./session', () => ({
  // Reads `hasLeft` at each call, so a test can let the member leave while a request is under way.
  useWatchMember: () => () => ({ hasLeft: () => hasLeft, isKnown: () => true }),
}));
vi.mock('./cache-resets', () => ({ useRefetchFamilies: () => () => {} }));

type Post = { text: string; createDate: string };

let posts: Post[];
let hasLeft = false;
let sendOnce: ReturnType<typeof useSendOnce>['sendOnce'];

function Form() {
  const sender = useSendOnce();
  // Runs after each render, so tests call the `sendOnce` of the form rendered last. `void` keeps
  // the effect from returning an object where React expects a cleanup function.
  useEffect(() => void ({ sendOnce } = sender));
  return null;
}

/** Mounts a new form, as after a restart. */
async function open() {
  const root = createRoot(document.createElement('div'));
  await act(async () => root.render(createElement(Form)));
  return () => act(async () => root.unmount());
}

/**
 * Returns the new length, which is truthy, so `store(…) && error` stores the post and then yields
 * the error.
 */
const store = (text: string) => posts.push({ text, createDate: new Date().toISOString() });
const later = (time: number) => new Promise((resolve) => setTimeout(resolve, time));
const refusal = (status: number) => Object.assign(new ErrorWithFields(), { status });

/** "made" or the error, and the seconds until then. */
async function press(text: string, send: () => Promise<unknown>) {
  const start = Date.now();
  const tell = (outcome: unknown) => [outcome, Math.round((Date.now() - start) / 1000)];
  const told = sendOnce({
    what: { text },
    send: async () => (await send()) as Post | undefined,
    // The `hello` from 09:00 is no match for a press at 09:30: `isNew` allows for only two
    // seconds.
    find: async (isNew) => posts.find((post) => post.text === text && isNew(post.createDate)),
    moves: ['feed'],
  }).then(
    () => tell('made'),
    (error: ErrorWithFields) => tell(error.status ?? error.message),
  );
  // Fires the pauses between looks without real waiting. `told` must not be awaited before this,
  // or it would wait for timers that nobody advances.
  await act(async () => vi.runAllTimersAsync());
  return told;
}

beforeEach(async () => {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  vi.useFakeTimers({ now: new Date('2027-01-12T09:30Z') });
  stored.clear();
  posts = [{ text: 'hello', createDate: '2027-01-12T09:00Z' }];
  await open();
});

test.each<[string, send: () => Promise<unknown>, told: string | number, seconds: number, count: number]>([
  ['answered', async () => store('hello') && posts.at(-1), 'made', 0, 2],
  ['refused', () => Promise.reject(refusal(403)), 403, 0, 1],
  ['refused, as it is done already', () => Promise.reject(store('hello') && refusal(409)), 'made', 0, 2],
  ['not carried out', () => Promise.reject(refusal(500)), 500, 13, 1],
  ['carried out, the answer lost', () => Promise.reject(store('hello') && new Error('lost')), 'made', 0, 2],
  ['carried out, the answer empty', async () => void store('hello'), 'made', 0, 2],
  [
    'carried out five seconds later',
    () => {
      // Not awaited, so the 502 comes at once and the post only during the search. The look at
      // 4.75 seconds misses it, and the one at 8.1 finds it.
      void later(5000).then(() => store('hello'));
      return Promise.reject(refusal(502));
    },
    'made',
    8,
    2,
  ],
])('%s', async (_, send, told, seconds, count) => {
  expect(await press('hello', send)).toEqual([told, seconds]);
  expect(posts).toHaveLength(count);
});

test('what came after all is found by the next press, also after a restart, and by no other', async () => {
  const lose = () => Promise.reject(new Error('lost'));
  expect(await press('hello', lose)).toEqual(['lost', 13]);
  store('hello');
  await open();
  // Would count as an answer if called, so only the call count shows whether the post was looked
  // up instead.
  const send = vi.fn(async () => posts[0]);
  expect(await press('hello', send)).toEqual(['made', 0]);
  expect(send).not.toHaveBeenCalled();
  await press('hello, you', send);
  // Sent again because the found outcome cleared the remembered request; `hello, you` has a key of
  // its own and was never looked up under this one.
  await press('hello', send);
  expect(send).toHaveBeenCalledTimes(2);
});

test('what still waits is not sent once its member has left, nor anybody told', async () => {
  await open();
  const told: unknown[] = [];
  const tell = (outcome: unknown) => void told.push(outcome);
  const sent: string[] = [];
  const send = (name: string) => () => {
    sent.push(name);
    // Even this error must not reach the caller: once the member has left, `sendOnce` throws
    // `CalledOffError` instead.
    return later(1000).then(() => Promise.reject(new TypeError()));
  };
  // Both share the key `ladder`, so the second waits for the first to settle and checks the member
  // only then.
  for (const name of ['first', 'second']) {
    void sendOnce({ what: 'ladder', send: send(name), find: async () => undefined, moves: [] }).then(
      tell,
      tell,
    );
  }
  // Still running when the member leaves at 500 ms, so the check after `prepare` has to stop the
  // third.
  const prepare = () => later(1000);
  void sendOnce({ what: 'chair', prepare, send: send('third'), find: async () => undefined, moves: [] }).then(
    tell,
    tell,
  );
  await act(async () => vi.advanceTimersByTimeAsync(500));
  hasLeft = true;
  await act(async () => vi.runAllTimersAsync());
  // Shared by the tests, so it is reset before the expectations, which may throw.
  hasLeft = false;
  expect(sent).toEqual(['first']);
  expect(told).toEqual([expect.any(CalledOffError), expect.any(CalledOffError), expect.any(CalledOffError)]);
});

/**
 * Without a payment path, a result counts as bought, not as waiting for payment.
 */
const purchase = { askAgain: async () => false, getPaymentPath: () => undefined };

// Nobody saw the first result, as the form was closed. A plain request is forgotten and sent
// again, making two. A purchase leaves a time limit behind, so the second press asks, gets `false`
// and sends nothing.
test.each([
  ['one more', undefined, 2],
  ['the same purchase', purchase, 1],
])('after leaving before the answer, the same again means %s', async (_, purchase, count) => {
  const send = async () => {
    await later(1000);
    store('thanks');
    return posts.at(-1);
  };
  // Ignores the date, yet the second press doesn't find the first record: what is left in storage
  // has no `since` to look from.
  const find = async () => posts.find(({ text }) => text === 'thanks');
  for (let presses = 0; presses < 2; presses += 1) {
    const leave = await open();
    void sendOnce({ what: 'thanks', send, find, moves: [], purchase }).catch(() => {});
    await act(async () => vi.advanceTimersByTimeAsync(500));
    await leave();
    await act(async () => vi.runAllTimersAsync());
  }
  expect(posts.filter(({ text }) => text === 'thanks')).toHaveLength(count);
});

test('a purchase that may still go through is made again only if the member says so', async () => {
  const send = vi.fn(() => Promise.reject(new Error('lost')));
  const askAgain = vi.fn(async () => false);
  const buy = async () => {
    const sending = { what: 'credits', send, find: async () => undefined, moves: [] };
    void sendOnce({ ...sending, purchase: { ...purchase, askAgain } }).catch(() => {});
    await act(async () => vi.runAllTimersAsync());
  };
  await buy();
  await buy();
  // Questions first, then requests. The second press asked and was declined, so nothing more was
  // sent.
  expect([askAgain, send].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
  askAgain.mockResolvedValueOnce(true);
  await buy();
  expect([askAgain, send].map(({ mock }) => mock.calls.length)).toEqual([2, 2]);
  // After the platform's timeout.
  vi.setSystemTime(Date.now() + 180_000);
  await buy();
  expect([askAgain, send].map(({ mock }) => mock.calls.length)).toEqual([2, 3]);
});

// Only the same details within the hour count as a retry, which returns the found record without
// asking. Otherwise the find means that it was bought, so the member is asked and declines. Two
// hours are 7,200,000 ms.
test.each([
  ['at once, is found', 0, 'blue', 0],
  ['with other details, asks first', 0, 'red', 1],
  ['two hours later, asks first', 7_200_000, 'blue', 1],
])('a purchase that went through without a response, made again %s', async (_, pause, comment, questions) => {
  const askAgain = vi.fn(async () => false);
  const send = vi.fn(() => Promise.reject(store('mug') && refusal(504)));
  const buy = async (details: string, isFound: boolean) => {
    // Hides the stored mug from the first press, so its outcome stays unknown although it went
    // through.
    const find = async () => (isFound ? posts.at(-1) : undefined);
    const sending = { what: 'mug', send, find, moves: [], purchase: { ...purchase, askAgain, details } };
    void sendOnce(sending).catch(() => {});
    await act(async () => vi.runAllTimersAsync());
  };
  await buy('blue', false);
  vi.setSystemTime(Date.now() + pause);
  await buy(comment, true);
  expect([askAgain, send].map(({ mock }) => mock.calls.length)).toEqual([questions, 1]);
});

test('a purchase made again and refused is not taken for the earlier one', async () => {
  const told: unknown[] = [];
  const buy = async (details: string, failure: Error) => {
    const sending = {
      what: 'mug',
      send: () => Promise.reject(failure),
      // The date matters here: without `isNew`, the search after the 409 would return the earlier
      // mug as the new purchase.
      find: async (isNew: IsNew) => posts.find(({ text, createDate }) => text === 'mug' && isNew(createDate)),
      moves: [],
      purchase: { ...purchase, askAgain: async () => true, details },
    };
    void sendOnce(sending).then(
      () => told.push('made'),
      (error: ErrorWithFields) => told.push(error.status),
    );
    await act(async () => vi.runAllTimersAsync());
  };
  await buy('blue', refusal(504));
  store('mug');
  // Puts the mug a minute before the next press, well beyond the tolerance of two seconds. As the
  // details differ, that press searches from its own time, not from the first one's.
  vi.setSystemTime(Date.now() + 60_000);
  await buy('red', refusal(409));
  expect(told).toEqual([504, 409]);
});
