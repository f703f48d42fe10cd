import { expect, test } from 'vitest';

import type { ChatMessage, UnsentMessage } from '#/rules/records/chats';

import { getEntries } from './entries.ts';

const time = (minute: number) => `2026-03-05T10:${String(minute).padStart(2, '0')}:00.000Z`;
const write = (id: string, minute: number, by = 'me'): ChatMessage => ({
  id,
  createDate: time(minute),
  text: id,
  userRefSender: by,
});
const wait = (tempId: string, minute: number): UnsentMessage => ({
  tempId,
  createDate: time(minute),
  text: tempId,
  userRefSender: 'me',
  userRefReceiver: 'you',
});

function list(changes: Partial<Parameters<typeof getEntries>[0]>) {
  const entries = getEntries({ isLoading: false, messagesToSend: [], userRef: 'me', ...changes });
  // "|" marks the newest message of a run from one side, "*" a seen one.
  return entries.map(
    ({ isLastInGroup, isSeen, key }) => `${key}${isSeen ? '*' : ''}${isLastInGroup ? '|' : ''}`,
  );
}

test('the newest message is first, unsent ones come before it, and none is listed twice', () => {
  const messages = [write('b', 2, 'you'), write('c', 3), write('a', 1, 'you')];
  const chat = { lastMessage: write('c', 3), seenDateInterlocutor: time(4) };
  const messagesToSend = [wait('x', 1), wait('y', 2)];

  expect(list({ ...chat, messages: [...messages, write('c', 3)] })).toEqual(['c*|', 'b|', 'a']);
  expect(list({ ...chat, messages, messagesToSend })).toEqual(['y|', 'x', 'c*', 'b|', 'a']);
  // The socket can deliver a message before the response.
  const sent = { ...write('z', 5), tempId: 'y' };
  expect(list({ messages: [sent], messagesToSend })).toEqual(['x|', 'y']);
  // Sent again, though the first try had arrived.
  expect(list({ messages: [sent, { ...sent, id: 'first' }] })).toEqual(['z|', 'y']);
  // While loading, without any response, and after the only message was deleted.
  expect(list({ ...chat, isLoading: true, messagesToSend })).toEqual(['c*|']);
  expect(list({ ...chat, messagesToSend })).toEqual(['y|', 'x', 'c*']);
  expect(list({ ...chat, messages: [] })).toEqual([]);
});
