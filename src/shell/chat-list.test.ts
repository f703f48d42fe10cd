import { describe, expect, test } from 'vitest';

import type { Chat, ChatMessage } from '#/rules/records/chats';

import {
  addMessage,
  isMessageUnreadByMe,
  markRead,
  mergeChat,
  setLastMessage,
  type ChatsPage,
} from './chat-list';

const message = (id: string, fields: Partial<ChatMessage> = {}): ChatMessage => ({
  id,
  userRefSender: 'anna',
  createDate: '2025-03-01T10:00:00.000Z',
  ...fields,
});
const chat = (userRefInterlocutor: string, lastMessage?: ChatMessage): Chat => ({
  userRefInterlocutor,
  lastMessage,
});
const pages: ChatsPage[] = [
  { chats: [chat('anna'), chat('ben')], searchQueryNext: 'q' },
  { chats: [chat('cleo')] },
];
const order = (list: typeof pages) =>
  list.map((page) => page.chats!.map((entry) => entry.userRefInterlocutor));

describe('the chat list', () => {
  test('a known chat is replaced where it stands, an unknown one comes first', () => {
    const merged = mergeChat(pages, chat('cleo', message('1')));
    expect(order(merged)).toEqual([['anna', 'ben'], ['cleo']]);
    expect(merged[1]?.chats?.[0]?.lastMessage?.id).toBe('1');
    expect(order(mergeChat(pages, chat('dora')))).toEqual([['dora', 'anna', 'ben'], ['cleo']]);
  });

  test('reading a chat leaves a message that came meanwhile on top, and unread', () => {
    const withNews = mergeChat(pages, chat('cleo', message('2')));
    const response = { ...chat('cleo', message('1')), seenDateOwner: '2025-03-01T09:59:00.000Z' };
    expect(markRead(withNews, response)[1]?.chats).toEqual([{ ...response, lastMessage: message('2') }]);
  });

  test('`setLastMessage` sets the message, removes the chat, or adds an unknown one', () => {
    expect(setLastMessage(pages, 'ben', message('2'))[0]?.chats?.[1]?.lastMessage?.id).toBe('2');
    expect(order(setLastMessage(pages, 'ben', null))).toEqual([['anna'], ['cleo']]);
    expect(order(setLastMessage(pages, 'dora', message('2')))).toEqual(order(pages));
    expect(order(setLastMessage(pages, 'dora', message('2'), chat('dora')))[0]?.[0]).toBe('dora');
  });
});

test('an echoed message is not added twice, and keeps its `tempId`', () => {
  const conversation = [{ messages: [message('2', { tempId: 't' }), message('1')] }];
  const echoed = addMessage(conversation, message('2'));
  expect(echoed[0]?.messages).toEqual([message('2', { tempId: 't' }), message('1')]);
  expect(addMessage(conversation, message('3'))[0]?.messages?.map(({ id }) => id)).toEqual(['3', '2', '1']);
});

test.each([
  ['anna', '2025-03-01T10:00:00Z', false],
  ['me', '2025-03-01T10:00:00.000Z', true],
  ['me', '2025-03-01T10:00:01Z', false],
  ['me', null, true],
  ['me', undefined, false],
  ['me', 'yesterday', false],
])('read by %s, who saw the chat at %s: unread is %s', (userRef, seenDateOwner, isUnread) => {
  expect(isMessageUnreadByMe({ lastMessage: message('1'), seenDateOwner, userRef })).toBe(isUnread);
});
