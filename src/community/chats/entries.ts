import type { Chat, ChatMessage, UnsentMessage } from '#/rules/records/chats';
import { compareTexts } from '#/rules/text-order';
import { uniqueBy } from '#/rules/unique-by';

/** Local data of a conversation, until the app ends. */
export type Outbox = {
  messagesToSend: UnsentMessage[];
  /** By the platform's message id. */
  sentHere: Record<string, { tempId: string; path?: string | null }>;
};

export const emptyOutbox: Outbox = { messagesToSend: [], sentHere: {} };

/** A message in a conversation. */
export type ChatEntry = {
  /** Doesn't change once the message is sent. */
  key: string;
  message: ChatMessage | UnsentMessage;
  /** Local file of a message sent from here. Never taken from a received message, which is not trusted. */
  path?: string | null;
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
  outbox: { sentHere, messagesToSend },
  seenDateInterlocutor,
  userRef,
}: Pick<Chat, 'lastMessage' | 'seenDateInterlocutor'> & {
  isLoading: boolean;
  /** From all loaded pages. Without any, only the last message shows. */
  messages?: ChatMessage[];
  outbox: Outbox;
  userRef: string;
}): ChatEntry[] {
  const getTempId = ({ id, tempId }: ChatMessage) => tempId ?? sentHere[id]?.tempId;
  const accepted = new Set(messages.map(getTempId));
  const waiting = isLoading ? [] : messagesToSend.filter(({ tempId }) => !accepted.has(tempId));
  const all = [
    ...sortByTime(waiting).map((message) => ({
      key: message.tempId,
      message,
      path: message.attachment?.path,
    })),
    ...sortByTime(uniqueBy(messages, ({ id }) => id)).map((message) => ({
      key: getTempId(message) ?? message.id,
      message,
      path: sentHere[message.id]?.path,
    })),
  ];
  const seenAt = Date.parse(seenDateInterlocutor ?? '');
  return all.map((entry, index) => ({
    ...entry,
    isLastInChat: index === 0,
    isLastInGroup: all[index - 1]?.message.userRefSender !== entry.message.userRefSender,
    isSeen:
      'id' in entry.message &&
      entry.message.userRefSender === userRef &&
      seenAt > Date.parse(entry.message.createDate),
  }));
}

export function sortByTime<Message extends { createDate: string }>(messages: Message[]): Message[] {
  return [...messages].sort((a, b) => compareTexts(b.createDate, a.createDate));
}
