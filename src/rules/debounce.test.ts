import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { asyncDebounce } from './debounce.ts';

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => vi.useRealTimers());

test('a burst of calls runs once, after its last call, and settles only that one', async () => {
  const send = vi.fn(async (text: string) => text.toUpperCase());
  const settled = vi.fn();
  const sendLast = asyncDebounce(send, 500);

  void sendLast('a').then(settled);
  await vi.advanceTimersByTimeAsync(400);
  void sendLast('b').then(settled);
  await vi.advanceTimersByTimeAsync(499);
  expect(send).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect(send.mock.calls).toEqual([['b']]);
  expect(settled.mock.calls).toEqual([['B']]);

  void sendLast('c').then(settled);
  await vi.advanceTimersByTimeAsync(500);
  expect(settled).toHaveBeenLastCalledWith('C');
});

test('a failure reaches the caller', async () => {
  const fail = asyncDebounce(() => {
    throw new Error('offline');
  }, 500);
  const result = expect(fail()).rejects.toThrow('offline');
  await vi.advanceTimersByTimeAsync(500);
  await result;
});
