import { useEffect, useEffectEvent, useRef } from 'react';

import { randomUUID } from '#/device/random-uuid';
import { fillPath } from '#/rules/paths';
import type { Chat, ChatMessage, UnsentMessage } from '#/rules/records/chats';
import type { User } from '#/rules/records/users';
import { useEditRecords } from '#/shell/cached-records';
import { addMessage, type MessagesPage } from '#/shell/chat-list';
import { getChatMessagesPath, useChatFromList, useChats } from '#/shell/chats';
import { useNetworkFetchers } from '#/shell/fetchers';
import { useUserLoggedIn } from '#/shell/login-required';
import { useEditPages, usePages } from '#/shell/pages';
import { useFindCachedRecords } from '#/shell/records';
import { useQuery, useRequestCache, useSharedState } from '#/shell/request-cache';
import { isGone, useSendOnce } from '#/shell/sending';
import { useIsStillSignedIn } from '#/shell/session';
import { useUpload, type PickedFile } from '#/shell/uploads';

import { emptyOutbox, getEntries, sortByTime, type Outbox } from './entries';

/** The other user of a conversation, from the platform or the chat list. */
export function useInterlocutor(userId: string) {
  const listed = useChatFromList(userId);
  const { data } = useQuery<{ chat?: Chat | null }>(fillPath('/chats/v1.0/:userId', { userId }));
  const profile = useQuery<{ user?: User | null }>(fillPath('/users/v1.0/:userId', { userId }));
  // A first conversation has no chat yet.
  const chat = data?.chat ?? listed;
  return { chat, interlocutor: chat ? chat.userInterlocutor : (profile.data?.user ?? undefined) };
}

/** The messages of a conversation, with functions to send and delete. */
export function useConversation({ chat, userId }: { chat: Chat | undefined; userId: string }) {
  const { id: userRef } = useUserLoggedIn();
  const messagesPath = getChatMessagesPath(userId);
  const list = usePages<MessagesPage>(messagesPath, { startsAnew: true });
  const [outbox, editOutbox] = useSharedState(getOutboxKey(userId), emptyOutbox);
  const messages = list.pages.length > 0 ? list.pages.flatMap((page) => page.messages ?? []) : undefined;
  const sending = useSending({ editOutbox, refetch: list.retry, userId });
  // Sent, but its response got lost: drop it, or it would offer a retry later.
  const arrived = outbox.messagesToSend.find(({ tempId }) =>
    messages?.some((message) => message.tempId === tempId),
  )?.tempId;
  const forgetArrived = useEffectEvent(sending.cancelMessageSending);
  useEffect(() => {
    if (arrived) forgetArrived(arrived);
  }, [arrived]);
  const entries = getEntries({
    isLoading: list.isLoading,
    lastMessage: chat?.lastMessage,
    messages,
    outbox,
    seenDateInterlocutor: chat?.seenDateInterlocutor,
    userRef,
  });
  return { ...list, ...sending, entries };
}

const getOutboxKey = (userId: string) => `outbox ${userId}`;

function useSending({
  editOutbox,
  refetch,
  userId,
}: {
  editOutbox: (edit: (outbox: Outbox) => Outbox) => void;
  refetch: () => void;
  userId: string;
}) {
  const { id: userRef } = useUserLoggedIn();
  const { updateChatLastMessage } = useChats();
  const isStillSignedIn = useIsStillSignedIn();
  const { doOnce, sendOnce } = useSendOnce();
  const { fetchNetworkDelete, fetchNetworkGet, fetchNetworkPost } = useNetworkFetchers();
  const { cache } = useRequestCache();
  const editPages = useEditPages();
  const { removeRecord } = useEditRecords();
  const findCachedRecords = useFindCachedRecords();
  const upload = useUpload({ path: '/chats/v1.0/attachments/upload_url', record: 'attachment' });
  const lastTurn = useRef<Promise<unknown>>(Promise.resolve());
  const messagesPath = getChatMessagesPath(userId);
  const findNewest = () =>
    sortByTime(findCachedRecords<ChatMessage>({ path: messagesPath, name: 'messages' }))[0];
  const readOutbox = () => (cache.get(getOutboxKey(userId))?.data as Outbox | undefined) ?? emptyOutbox;

  const replace = (entry: UnsentMessage, next: UnsentMessage) =>
    editOutbox((outbox) => ({
      ...outbox,
      messagesToSend: outbox.messagesToSend.map((other) =>
        other.tempId === entry.tempId && other.createDate === entry.createDate ? next : other,
      ),
    }));
  const forget = (tempId: string) =>
    editOutbox((outbox) => ({
      ...outbox,
      messagesToSend: outbox.messagesToSend.filter((entry) => entry.tempId !== tempId),
    }));

  /** Whether a message is the one sent from here. The platform may not keep its `tempId`. */
  const isSame = (message: ChatMessage, { attachment, tempId, text }: UnsentMessage) =>
    message.tempId
      ? message.tempId === tempId
      : message.userRefSender === userRef &&
        !readOutbox().sentHere[message.id] &&
        (attachment ? message.attachment?.key === attachment.key : message.text === text);

  const accept = ({ attachment, tempId }: UnsentMessage, message: ChatMessage, chat?: Chat) => {
    if (!isStillSignedIn()) return;
    editOutbox(({ sentHere, messagesToSend }) => ({
      messagesToSend: messagesToSend.filter((other) => other.tempId !== tempId),
      sentHere: { ...sentHere, [message.id]: { tempId, path: attachment?.path } },
    }));
    const isEdited = editPages<MessagesPage>(messagesPath, (pages) => addMessage(pages, message));
    if (!isEdited) refetch();
    updateChatLastMessage(userId, findNewest() ?? message, chat);
  };

  /** After a failure the entry is restored as `before`, for a retry. */
  const post = async (entry: UnsentMessage, before = entry) => {
    const { isFailed: _, ...sent } = entry;
    const fail = () => replace(entry, { ...before, isFailed: true });
    const send = async () => {
      // Canceled, or the member has signed out.
      if (!readOutbox().messagesToSend.some(({ tempId }) => tempId === entry.tempId)) return true;
      try {
        if (!isStillSignedIn()) throw new Error('The sender is gone.');
        const answer = await fetchNetworkPost<{ chat?: Chat; message?: ChatMessage } | undefined>(
          '/chats/v1.0/messages',
          { message: sent },
          { timeout: 20_000 },
        );
        if (!answer?.message) throw new Error('The answer holds no message.');
        accept(entry, answer.message, answer.chat);
        return true;
      } catch (error) {
        // Offers "Retry" at once: it first looks whether the message arrived.
        fail();
        throw error;
      }
    };
    // Keeps the order of messages.
    const turn = lastTurn.current;
    let endTurn = () => {};
    lastTurn.current = new Promise<void>((resolve) => (endTurn = resolve));
    try {
      await sendOnce<unknown>({
        what: entry.tempId,
        send: () => turn.then(send).finally(endTurn),
        async find(isNew) {
          const { messages } = await fetchNetworkGet<MessagesPage>(messagesPath);
          const message = messages?.find((other) => isNew(other.createDate) && isSame(other, entry));
          if (message) accept(entry, message);
          return message;
        },
        moves: [],
        isQuick: true,
      });
    } catch (error) {
      console.warn('The message was not sent:', error);
      fail();
    } finally {
      endTurn();
    }
  };
  const add = (content: Pick<UnsentMessage, 'attachment' | 'text'>, userReceiver: User | undefined) => {
    const entry: UnsentMessage = {
      ...content,
      createDate: new Date().toISOString(),
      tempId: randomUUID(),
      userReceiver,
      userRefReceiver: userId,
      userRefSender: userRef,
    };
    editOutbox((outbox) => ({ ...outbox, messagesToSend: [...outbox.messagesToSend, entry] }));
    void post(entry);
  };

  return {
    sendText: (text: string, receiver: User | undefined) => add({ text: text.trim() }, receiver),
    /** Uploads first: a message without its file couldn't be retried. */
    async sendFile(picked: PickedFile, receiver: User | undefined) {
      const key = await upload(picked);
      if (!isStillSignedIn()) return;
      const { file, height, path, width } = picked;
      const { name, size, type: mime } = file;
      add({ attachment: { height, key, mime, name, path, size, width } }, receiver);
    },
    sendMessageAgain(entry: UnsentMessage) {
      const again = { ...entry, createDate: new Date().toISOString(), isFailed: undefined };
      replace(entry, again);
      void post(again, entry);
    },
    /** Doesn't stop a running request. */
    cancelMessageSending: forget,
    async deleteMessage(id: string) {
      try {
        const remove = () => fetchNetworkDelete(fillPath('/chats/v1.0/messages/:id', { id }));
        await doOnce({
          what: ['delete', id],
          send: () => remove(),
          // A second delete does no harm, and gives a 404.
          isDone: () => isGone(remove),
          moves: [],
        });
        removeRecord(messagesPath, 'messages', id);
        updateChatLastMessage(userId, findNewest());
      } catch (error) {
        console.warn('The message was not deleted:', error);
      }
    },
  };
}
