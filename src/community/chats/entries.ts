import type { Chat, ChatMessage, UnsentMessage } from '#/rules/records/chats';
import { compareTexts } from '#/rules/text-order';
import { uniqueBy } from '#/rules/unique-by';

/** What this run of the app knows of a conversation, and the platform does not. */
export type Outbox = {
  messagesToSend: UnsentMessage[];
  /** By the id that the platform gave them. */
  sentHere: Record<string, { tempId: string; path?: string | null }>;
};

export const emptyOutbox: Outbox = { messagesToSend: [], sentHere: {} };

/** A message in a conversation. */
export type ChatEntry = {
  /** The same before and after the platform has accepted it. */
  key: string;
  message: ChatMessage | UnsentMessage;
  /** The file on this phone, of what was sent from here. What a sender tells of a file here is not to be trusted. */
  path?: string | null;
  isLastInChat: boolean;
  /** The newest of what one side wrote in a row. */
  isLastInGroup: boolean;
  /** By the other side, of the member's own. */
  isSeen: boolean;
};

/**
 * A conversation, the newest message first. What is not sent yet stands below everything else, but not before the
 * first answer, which may hold it already.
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
  /** Of all loaded pages. Without any, the last message is all that is known. */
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
