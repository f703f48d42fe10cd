import { useEffect } from 'react';

import { getAppState } from '#/device/app-state';
import { randomUUID } from '#/device/random-uuid';
import { fillPath } from '#/rules/paths';
import type { Chat, ChatMessage, UnsentMessage } from '#/rules/records/chats';
import type { User } from '#/rules/records/users';
import { useEditRecords } from '#/shell/cached-records';
import { addMessage, type MessagesPage } from '#/shell/chat-list';
import { getChatMessagesPath, useChatFromList, useChats } from '#/shell/chats';
import { useNetworkFetchers } from '#/shell/fetchers';
import { inOrder } from '#/shell/in-order';
import { useUserLoggedIn } from '#/shell/login-required';
import { useEditPages, usePages } from '#/shell/pages';
import { useFindCachedRecords } from '#/shell/records';
import { latest, useQuery, useSharedState } from '#/shell/request-cache';
import { useIsStillSignedIn } from '#/shell/session';
import { useUpload, type PickedFile } from '#/shell/uploads';

import { getEntries, sortByTime } from './entries';

export function useInterlocutor(userId: string) {
  const listed = useChatFromList(userId);
  const { data } = useQuery<{ chat?: Chat | null }>(fillPath('/chats/v1.0/:userId', { userId }));
  const profile = useQuery<{ user?: User | null }>(fillPath('/users/v1.0/:userId', { userId }));
  // Before the first message there is no chat, only the profile.
  const chat = data?.chat ?? listed;
  return { chat, interlocutor: chat ? chat.userInterlocutor : (profile.data?.user ?? undefined) };
}

export function useConversation({ chat, userId }: { chat: Chat | undefined; userId: string }) {
  const { id: userRef } = useUserLoggedIn();
  const messagesPath = getChatMessagesPath(userId);
  const list = usePages<MessagesPage>(messagesPath, { startsAnew: true });
  const [messagesToSend, editQueue] = useSharedState(getQueueKey(userId), NONE);
  const messages = list.pages.length > 0 ? list.pages.flatMap((page) => page.messages ?? []) : undefined;
  const sending = useSending({ editQueue, refetch: list.retry, userId });
  // Arrived, though its response got lost: a retry would send it twice.
  const arrived = messagesToSend.find(
    ({ tempId }) => doneIds.has(tempId) || messages?.some((sent) => sent.tempId === tempId),
  )?.tempId;
  // Stored, but not on its way: the phone has ended the app meanwhile. While the list loads, it may have arrived.
  const isUnknown = list.isValidating && !list.error;
  const lost = isUnknown
    ? undefined
    : messagesToSend.find(({ isFailed, tempId }) => !isFailed && !sendingIds.has(tempId));
  useEffect(() => {
    if (arrived) sending.cancelMessageSending(arrived);
    else if (lost) sending.markFailed(lost);
  });
  const entries = getEntries({
    isLoading: list.isLoading,
    lastMessage: chat?.lastMessage,
    messages,
    messagesToSend,
    seenDateInterlocutor: chat?.seenDateInterlocutor,
    userRef,
  });
  return { ...list, ...sending, entries };
}

const getQueueKey = (userId: string) => `unsent ${userId}`;
const NONE: UnsentMessage[] = [];
const sendingIds = new Set<string>();
/**
 * Messages that were sent or canceled. The queue can't tell: nothing edits it any more once the phone has removed
 * a closed app's screens, while a picture may still be uploading.
 */
const doneIds = new Set<string>();

/** Local files of sent attachments, by storage key. A received message's `path` is not trusted. */
export const sentFiles = new Map<string, string | undefined>();

function useSending({
  editQueue,
  refetch,
  userId,
}: {
  editQueue: (edit: (queue: UnsentMessage[]) => UnsentMessage[]) => void;
  refetch: () => void;
  userId: string;
}) {
  const { id: userRef } = useUserLoggedIn();
  const { updateChatLastMessage } = useChats();
  const isStillSignedIn = useIsStillSignedIn();
  const { fetchNetworkDelete, fetchNetworkPost } = useNetworkFetchers();
  const editPages = useEditPages();
  const { removeRecord } = useEditRecords();
  const findCachedRecords = useFindCachedRecords();
  const upload = useUpload({ path: '/chats/v1.0/attachments/upload_url', record: 'attachment' });
  const messagesPath = getChatMessagesPath(userId);
  const findNewest = () =>
    sortByTime(findCachedRecords<ChatMessage>({ path: messagesPath, name: 'messages' }))[0];

  const replace = (next: UnsentMessage) =>
    editQueue((queue) => queue.map((other) => (other.tempId === next.tempId ? next : other)));
  const markFailed = (entry: UnsentMessage) => replace({ ...entry, isFailed: true });
  const forget = (tempId: string) => {
    doneIds.add(tempId);
    editQueue((queue) => queue.filter((other) => other.tempId !== tempId));
    // In the background, the cache's own timer stands still: the next start would show it as not sent.
    if (getAppState() !== 'active') latest.cache?.flush();
  };

  const accept = (message: ChatMessage, chat: Chat) => {
    const isEdited = editPages<MessagesPage>(messagesPath, (pages) => addMessage(pages, message));
    if (!isEdited) refetch();
    updateChatLastMessage(userId, findNewest() ?? message, chat);
  };

  /** A retry that fails leaves the message as it was `before`. */
  const post = (entry: UnsentMessage, before = entry) => {
    sendingIds.add(entry.tempId);
    return inOrder(messagesPath, async () => {
      if (doneIds.has(entry.tempId)) return;
      try {
        const answer = await fetchNetworkPost<{ chat: Chat; message: ChatMessage }>(
          '/chats/v1.0/messages',
          { message: entry },
          { timeout: 20_000 },
        );
        accept(Object.assign(answer.message, { tempId: entry.tempId }), answer.chat);
        forget(entry.tempId);
      } catch (error) {
        console.warn('The message was not sent:', error);
        markFailed(before);
      }
      sendingIds.delete(entry.tempId);
    });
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
    editQueue((queue) => [...queue, entry]);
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
      sentFiles.set(key, path);
      add({ attachment: { height, key, mime, name, path, size, width } }, receiver);
    },
    sendMessageAgain(entry: UnsentMessage) {
      const again = { ...entry, createDate: new Date().toISOString(), isFailed: undefined };
      replace(again);
      void post(again, entry);
    },
    markFailed,
    /** A message whose request is already running is sent anyway. */
    cancelMessageSending: forget,
    async deleteMessage(id: string) {
      try {
        await fetchNetworkDelete(fillPath('/chats/v1.0/messages/:id', { id }));
        removeRecord(messagesPath, 'messages', id);
        updateChatLastMessage(userId, findNewest());
      } catch (error) {
        console.warn('The message was not deleted:', error);
      }
    },
  };
}
