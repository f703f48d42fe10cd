import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { connect } from './web-socket';

const sockets: FakeSocket[] = [];

class FakeSocket {
  static OPEN = 1;
  readyState = 0;
  sent: string[] = [];
  url: string;
  onopen?: () => void;
  onclose?: (event: { code: number; reason: string }) => void;
  constructor(url: string) {
    this.url = url;
    sockets.push(this);
  }
  open() {
    this.readyState = 1;
    this.onopen?.();
  }
  send(data: string) {
    this.sent.push(data);
  }
  close() {
    // Phones ignore this while a socket is connecting.
    if (this.readyState !== 1) return;
    this.readyState = 3;
    this.onclose?.({ code: 1000, reason: '' });
  }
}

beforeEach(() => {
  sockets.length = 0;
  vi.useFakeTimers();
  vi.stubGlobal('WebSocket', FakeSocket);
  vi.spyOn(console, 'info').mockImplementation(() => {});
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

const wait = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds);

test('a lost socket comes back after five seconds, each time with a new address', async () => {
  let tokens = 0;
  const getUrl = vi.fn(async () => {
    tokens += 1;
    if (tokens === 2) throw new Error('no connection');
    return `ws://${tokens}`;
  });
  const onopen = vi.fn();
  connect(getUrl, { onopen });
  await wait(0);
  sockets[0]?.open();
  sockets[0]?.close();
  await wait(4999);
  expect(getUrl).toHaveBeenCalledTimes(1);
  await wait(1);
  expect(getUrl).toHaveBeenCalledTimes(2);
  await wait(5000);
  expect(sockets.map(({ url }) => url)).toEqual(['ws://1', 'ws://3']);
  sockets[1]?.open();
  expect(onopen.mock.calls).toEqual([[{ isAgain: false }], [{ isAgain: true }]]);
});

test('a ping every five minutes keeps the socket alive', async () => {
  connect(async () => 'ws://1', {});
  await wait(0);
  sockets[0]?.open();
  await wait(600_000);
  expect(sockets[0]?.sent).toEqual(['{"action":"ping"}', '{"action":"ping"}']);
});

test('after `stop` nothing opens: no pending socket, no retry', async () => {
  let giveUrl = (_url: string) => {};
  const late = connect(() => new Promise<string>((resolve) => (giveUrl = resolve)), {});
  late.stop();
  giveUrl('ws://late');
  await wait(0);
  expect(sockets).toHaveLength(0);

  const lost = connect(async () => 'ws://1', {});
  await wait(0);
  sockets[0]?.open();
  sockets[0]?.close();
  lost.stop();
  await wait(60_000);
  expect(sockets).toHaveLength(1);

  const opening = connect(async () => 'ws://2', {});
  await wait(0);
  opening.stop();
  sockets[1]?.open();
  expect(sockets[1]?.readyState).toBe(3);
});
