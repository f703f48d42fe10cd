import type { Chat, ChatMessage, UnsentMessage } from '#/rules/records/chats';
import { compareTexts } from '#/rules/text-order';
import { uniqueBy } from '#/rules/unique-by';

export type ChatEntry = {
  /** Doesn't change when the message is sent. */
  key: string;
  message: ChatMessage | UnsentMessage;
  isLastInChat: boolean;
  /** The last of consecutive messages from one side. */
  isLastInGroup: boolean;
  /** Own message, seen by the other side. */
  isSeen: boolean;
};

export function getEntries({
  isLoading,
  lastMessage,
  messages = lastMessage ? [lastMessage] : [],
  messagesToSend,
  seenDateInterlocutor,
  userRef,
}: Pick<Chat, 'lastMessage' | 'seenDateInterlocutor'> & {
  isLoading: boolean;
  messages?: ChatMessage[];
  messagesToSend: UnsentMessage[];
  userRef: string;
}): ChatEntry[] {
  const accepted = new Map(messages.map(({ id, tempId }) => [tempId, id]));
  // Hidden while the first page loads, which may include them.
  const waiting = isLoading ? [] : messagesToSend.filter(({ tempId }) => !accepted.has(tempId));
  const all = [...sortByTime(waiting), ...sortByTime(uniqueBy(messages, ({ id }) => id))];
  // A message that was sent again may have arrived twice, with one `tempId`.
  const getKey = ({ id, tempId }: ChatMessage) => (accepted.get(tempId) === id && tempId) || id;
  const seenAt = Date.parse(seenDateInterlocutor ?? '');
  return all.map((message, index) => ({
    key: 'id' in message ? getKey(message) : message.tempId,
    message,
    isLastInChat: index === 0,
    isLastInGroup: all[index - 1]?.userRefSender !== message.userRefSender,
    isSeen: 'id' in message && message.userRefSender === userRef && seenAt > Date.parse(message.createDate),
  }));
}

export function sortByTime<Message extends { createDate: string }>(messages: Message[]): Message[] {
  return [...messages].sort((a, b) => compareTexts(b.createDate, a.createDate));
}
