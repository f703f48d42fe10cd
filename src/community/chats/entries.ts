import type { Chat, ChatMessage, UnsentMessage } from '#/rules/records/chats';
import { compareTexts } from '#/rules/text-order';
import { uniqueBy } from '#/rules/unique-by';

/** A message in a conversation. */
export type ChatEntry = {
  /** Doesn't change when the message is sent. */
  key: string;
  message: ChatMessage | UnsentMessage;
  isLastInChat: boolean;
  /** The last message in a row from one side. */
  isLastInGroup: boolean;
  /** Own message, seen by the other side. */
  isSeen: boolean;
};

/**
 * The entries of a conversation, the newest first. Unsent messages lead, but are hidden until the first
 * response, which may include them.
 */
export function getEntries({
  isLoading,
  lastMessage,
  messages = lastMessage ? [lastMessage] : [],
  messagesToSend,
  seenDateInterlocutor,
  userRef,
}: Pick<Chat, 'lastMessage' | 'seenDateInterlocutor'> & {
  isLoading: boolean;
  /** From all loaded pages. Without any, only the last message shows. */
  messages?: ChatMessage[];
  messagesToSend: UnsentMessage[];
  userRef: string;
}): ChatEntry[] {
  const accepted = new Set(messages.map(({ tempId }) => tempId));
  const waiting = isLoading ? [] : messagesToSend.filter(({ tempId }) => !accepted.has(tempId));
  const all = [...sortByTime(waiting), ...sortByTime(uniqueBy(messages, ({ id }) => id))];
  const seenAt = Date.parse(seenDateInterlocutor ?? '');
  return all.map((message, index) => ({
    key: 'id' in message ? (message.tempId ?? message.id) : message.tempId,
    message,
    isLastInChat: index === 0,
    isLastInGroup: all[index - 1]?.userRefSender !== message.userRefSender,
    isSeen: 'id' in message && message.userRefSender === userRef && seenAt > Date.parse(message.createDate),
  }));
}

export function sortByTime<Message extends { createDate: string }>(messages: Message[]): Message[] {
  return [...messages].sort((a, b) => compareTexts(b.createDate, a.createDate));
}
