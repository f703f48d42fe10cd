import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { WebSocket } from 'ws';

import { createCaller } from '../caller.ts';
import { type Demo, startDemo } from '../server.ts';
import { MAIN_MEMBER_EMAIL } from '../world/people.ts';

const FRIEND = 'tomasz@lantern.example';

let demo: Demo;
beforeAll(async () => {
  demo = await startDemo();
});
beforeEach(() => demo.reset());
afterAll(() => demo.close());

test('pages of a conversation have no duplicates when a new message arrives', async () => {
  const call = createCaller(demo, MAIN_MEMBER_EMAIL);
  const partner = (await allPages(call, '/chats/v1.0', 'chats')).find(
    ({ lastMessage }) => lastMessage.attachment,
  ).userInterlocutor;
  const path = `/chats/v1.0/${partner.id}/messages`;
  const before = await allPages(call, path, 'messages');
  const during = await allPages(call, path, 'messages', () =>
    demo.writeMessage({ from: partner.id, to: MAIN_MEMBER_EMAIL, text: 'One more thing' }),
  );
  expect(before.length).toBeGreaterThan(60);
  expect(during).toEqual(before);
  expect((await call('GET', `${path}?cursor=made-up`)).status).toBe(400);
});

test('messages, read marks and deletions reach the other member at once', async () => {
  const nora = await openSocket(MAIN_MEMBER_EMAIL);
  const tomasz = await openSocket(FRIEND);
  const { id: noraId } = (await createCaller(demo, MAIN_MEMBER_EMAIL)('GET', '/auth/v1.0/account')).body.user;

  const sent = {
    userRefReceiver: noraId,
    text: 'Cake in the kitchen',
    tempId: 'mine',
    createDate: '1970-01-01',
  };
  const { message } = (await createCaller(demo, FRIEND)('POST', '/chats/v1.0/messages', { message: sent }))
    .body;
  expect(await nora.next()).toMatchObject({
    type: 'message',
    message: { id: message.id, text: 'Cake in the kitchen' },
    chat: { userRefInterlocutor: message.userRefSender, userInterlocutor: { name: 'Tomasz' } },
  });
  expect(await tomasz.next()).toMatchObject({ type: 'message', chat: { userRefInterlocutor: noraId } });

  const { chat } = (
    await createCaller(demo, MAIN_MEMBER_EMAIL)('PUT', `/chats/v1.0/${message.userRefSender}/messages/read`)
  ).body;
  expect(chat.seenDateOwner > message.createDate).toBe(true);
  expect(await tomasz.next()).toMatchObject({
    type: 'chatSeen',
    chat: { seenDateInterlocutor: chat.seenDateOwner },
  });

  expect(
    (await createCaller(demo, MAIN_MEMBER_EMAIL)('DELETE', `/chats/v1.0/messages/${message.id}`)).status,
  ).toBe(403);
  await createCaller(demo, FRIEND)('DELETE', `/chats/v1.0/messages/${message.id}`);
  await nora.next();
  expect(await nora.next()).toMatchObject({ type: 'messageDeleted', messageId: message.id });
});

test('a socket needs an unused token, and closes when the service restarts', async () => {
  const { socket, token } = await openSocket(MAIN_MEMBER_EMAIL);
  const again = new WebSocket(`${demo.url.replace('http', 'ws')}/ws/chats?token=${token}`);
  await new Promise((resolve) => again.once('error', resolve));
  const closed = new Promise((resolve) => socket.once('close', resolve));
  demo.dropSockets();
  expect(await closed).toBe(1012);
});

test('push messages reach only the registered phone, even those sent while it was offline', async () => {
  const call = createCaller(demo, MAIN_MEMBER_EMAIL);
  const push = { to: MAIN_MEMBER_EMAIL, title: 'Soup', action: { type: 'EVENT_PUSH', eventId: '7' } };
  expect(demo.push(push)).toEqual({ devices: 0 });
  await call('PUT', '/notifications/v1.0/device_token', {
    deviceToken: 'phone',
    firebaseProjectId: 'x',
    locale: 'en',
  });
  expect(demo.push(push)).toEqual({ devices: 1 });

  const stream = (await fetch(`${demo.url}/demo/push?deviceToken=phone`)).body!.getReader();
  const event = new TextDecoder().decode((await stream.read()).value);
  await stream.cancel();
  const message = JSON.parse(event.replace(/^data: /, ''));
  expect(message).toMatchObject({ messageId: expect.any(String), notification: { title: 'Soup' } });
  expect(JSON.parse(message.data.action)).toEqual(push.action);
});

type Caller = ReturnType<typeof createCaller>;

async function allPages(call: Caller, path: string, key: string, betweenPages?: () => void) {
  const items = [];
  let query: string | undefined = '';
  while (query !== undefined) {
    const { body }: Awaited<ReturnType<Caller>> = await call('GET', `${path}${query && '?'}${query}`);
    items.push(...body[key]);
    query = body.searchQueryNext;
    betweenPages?.();
  }
  return items;
}

async function openSocket(email: string) {
  const { token } = (await createCaller(demo, email)('POST', '/auth/v1.0/ws/token')).body;
  const socket = new WebSocket(`${demo.url.replace('http', 'ws')}/ws/chats?token=${token}`);
  const frames: unknown[] = [];
  const waiting: ((frame: unknown) => void)[] = [];
  socket.on('message', (data) => {
    const frame: unknown = JSON.parse(String(data));
    const reader = waiting.shift();
    if (reader === undefined) frames.push(frame);
    else reader(frame);
  });
  await new Promise((resolve, reject) => socket.once('open', resolve).once('error', reject));
  const next = () =>
    frames.length > 0
      ? Promise.resolve(frames.shift())
      : new Promise<unknown>((resolve) => waiting.push(resolve));
  return { socket, token, next };
}
