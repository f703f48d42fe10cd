import type { Chat, ChatMessage } from '#/rules/records/chats';

import type { ListPage } from './pages';

export type ChatsPage = ListPage<'chats', Chat>;
export type MessagesPage = ListPage<'messages', ChatMessage>;

export function mergeChat(pages: ChatsPage[], chat: Chat): ChatsPage[] {
  return hasChat(pages, chat.userRefInterlocutor)
    ? editChats(pages, (known) => (known.userRefInterlocutor === chat.userRefInterlocutor ? chat : known))
    : prependChat(pages, chat);
}

/** Keeps the known last message if it is newer than the one in the response `chat`. */
export function markRead(pages: ChatsPage[], chat: Chat): ChatsPage[] {
  const known = pages.flatMap(getChats).find((one) => one.userRefInterlocutor === chat.userRefInterlocutor);
  const isKnownNewer =
    known?.lastMessage && known.lastMessage.createDate >= (chat.lastMessage?.createDate ?? '');
  return mergeChat(pages, isKnownNewer ? { ...chat, lastMessage: known.lastMessage } : chat);
}

export function setLastMessage(
  pages: ChatsPage[],
  interlocutor: string,
  lastMessage: ChatMessage | null | undefined,
  chat?: Chat,
): ChatsPage[] {
  if (!lastMessage) return dropChat(pages, interlocutor);
  if (hasChat(pages, interlocutor)) {
    return editChats(pages, (known) =>
      known.userRefInterlocutor === interlocutor ? { ...known, lastMessage } : known,
    );
  }
  return chat ? prependChat(pages, chat) : pages;
}

export function dropChat(pages: ChatsPage[], interlocutor: string): ChatsPage[] {
  return pages.map((page) =>
    hasChat([page], interlocutor)
      ? { ...page, chats: getChats(page).filter((chat) => chat.userRefInterlocutor !== interlocutor) }
      : page,
  );
}

/** The message may be in the list already: the socket echoes the member's own. */
export function addMessage(pages: MessagesPage[], message: ChatMessage): MessagesPage[] {
  const isKnown = pages.some((page) => getMessages(page).some(({ id }) => id === message.id));
  if (!isKnown) {
    return pages.map((page, index) =>
      index === 0 ? { ...page, messages: [message, ...getMessages(page)] } : page,
    );
  }
  return pages.map((page) => ({
    ...page,
    messages: getMessages(page).map((known) =>
      known.id === message.id ? { ...message, ...(known.tempId && { tempId: known.tempId }) } : known,
    ),
  }));
}

export function isMessageUnreadByMe({
  lastMessage,
  seenDateOwner,
  userRef,
}: {
  lastMessage: ChatMessage;
  seenDateOwner?: string | null;
  userRef: string;
}): boolean {
  if (lastMessage.userRefSender === userRef) return false;
  // Null means never opened; a missing or invalid date counts as read.
  const seen = seenDateOwner === null ? -Infinity : Date.parse(seenDateOwner ?? '');
  return seen <= Date.parse(lastMessage.createDate);
}

function hasChat(pages: ChatsPage[], interlocutor: string): boolean {
  return pages.some((page) => getChats(page).some((chat) => chat.userRefInterlocutor === interlocutor));
}

function editChats(pages: ChatsPage[], edit: (chat: Chat) => Chat): ChatsPage[] {
  return pages.map((page) => ({ ...page, chats: getChats(page).map(edit) }));
}

function prependChat(pages: ChatsPage[], chat: Chat): ChatsPage[] {
  return pages.map((page, index) => (index === 0 ? { ...page, chats: [chat, ...getChats(page)] } : page));
}

function getChats({ chats }: ChatsPage): Chat[] {
  return chats ?? [];
}

function getMessages({ messages }: MessagesPage): ChatMessage[] {
  return messages ?? [];
}
