import { useEffect, useEffectEvent } from 'react';

import { randomUUID } from '#/device/random-uuid';
import { fillPath } from '#/rules/paths';
import type { Chat, ChatMessage, UnsentMessage } from '#/rules/records/chats';
import type { User } from '#/rules/records/users';
import { addMessage, dropMessage, type MessagesPage } from '#/shell/chat-list';
import { getChatMessagesPath, useChatFromList, useChats } from '#/shell/chats';
import { useNetworkFetchers } from '#/shell/fetchers';
import { useUserLoggedIn } from '#/shell/login-required';
import { useEditPages, usePages } from '#/shell/pages';
import { useFindCachedRecords } from '#/shell/records';
import { useQuery, useSharedState } from '#/shell/request-cache';
import { useIsStillSignedIn } from '#/shell/session';
import { useUpload, type PickedFile } from '#/shell/uploads';

import { emptyOutbox, getEntries, sortByTime, type Outbox } from './entries';

/** The other side of a conversation, as far as the platform or the list of chats knows it. */
export function useInterlocutor(userId: string) {
  const listed = useChatFromList(userId);
  const { data } = useQuery<{ chat?: Chat | null }>(fillPath('/chats/v1.0/:userId', { userId }));
  const profile = useQuery<{ user?: User | null }>(fillPath('/users/v1.0/:userId', { userId }));
  // Two people who have never written to each other have no chat.
  const chat = data?.chat ?? listed;
  return { chat, interlocutor: chat ? chat.userInterlocutor : (profile.data?.user ?? undefined) };
}

/** The messages of a conversation, and what the member does with them. */
export function useConversation({ chat, userId }: { chat: Chat | undefined; userId: string }) {
  const { id: userRef } = useUserLoggedIn();
  const messagesPath = getChatMessagesPath(userId);
  const list = usePages<MessagesPage>(messagesPath, { startsAnew: true });
  const [outbox, editOutbox] = useSharedState(`outbox ${userId}`, emptyOutbox);
  // Unlike the chat's own record, the list of chats follows what is sent and received.
  const listed = useChatFromList(userId);
  const messages = list.pages.length > 0 ? list.pages.flatMap((page) => page.messages ?? []) : undefined;
  const sending = useSending({ editOutbox, refetch: list.retry, userId });
  // Only the answer to its sending got lost: it must not wait for another try once it is deleted or far up.
  const arrived = outbox.messagesToSend.find(({ tempId }) =>
    messages?.some((message) => message.tempId === tempId),
  )?.tempId;
  const forgetArrived = useEffectEvent(sending.cancelMessageSending);
  useEffect(() => {
    if (arrived) forgetArrived(arrived);
  }, [arrived]);
  const entries = getEntries({
    isLoading: list.isLoading,
    lastMessage: (listed ?? chat)?.lastMessage,
    messages,
    outbox,
    seenDateInterlocutor: chat?.seenDateInterlocutor,
    userRef,
  });
  return { ...list, ...sending, entries };
}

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
  const { chats, updateChatLastMessage } = useChats();
  const isStillSignedIn = useIsStillSignedIn();
  const { fetchNetworkDelete, fetchNetworkPost } = useNetworkFetchers();
  const editPages = useEditPages();
  const findCachedRecords = useFindCachedRecords();
  const upload = useUpload({ path: '/chats/v1.0/attachments/upload_url', record: 'attachment' });
  const messagesPath = getChatMessagesPath(userId);
  const findNewest = () =>
    sortByTime(findCachedRecords<ChatMessage>({ path: messagesPath, name: 'messages' }))[0];

  const change = (tempId: string, changes: Partial<UnsentMessage>) =>
    editOutbox((outbox) => ({
      ...outbox,
      messagesToSend: outbox.messagesToSend.map((entry) =>
        entry.tempId === tempId ? { ...entry, ...changes } : entry,
      ),
    }));
  const forget = (tempId: string) =>
    editOutbox((outbox) => ({
      ...outbox,
      messagesToSend: outbox.messagesToSend.filter((entry) => entry.tempId !== tempId),
    }));

  const post = async (entry: UnsentMessage, { createDate }: { createDate: string } = entry) => {
    const { isFailed: _, ...sent } = entry;
    try {
      const answer = await fetchNetworkPost<{ chat?: Chat; message?: ChatMessage } | undefined>(
        '/chats/v1.0/messages',
        { message: sent },
      );
      const message = answer?.message;
      if (!message) throw new Error('The answer holds no message.');
      if (!isStillSignedIn()) return;
      const { attachment, tempId } = entry;
      editOutbox(({ sentHere, messagesToSend }) => ({
        messagesToSend: messagesToSend.filter((other) => other.tempId !== tempId),
        sentHere: { ...sentHere, [message.id]: { tempId, path: attachment?.path } },
      }));
      const isLoaded = findNewest() !== undefined;
      editPages<MessagesPage>(messagesPath, (pages) => addMessage(pages, message));
      if (!isLoaded) refetch();
      updateChatLastMessage(userId, findNewest() ?? message, answer.chat);
    } catch (error) {
      console.warn('The message was not sent:', error);
      change(entry.tempId, { createDate, isFailed: true });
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
    return post(entry);
  };

  return {
    sendText: (text: string, receiver: User | undefined) => add({ text: text.trim() }, receiver),
    /** The file first: a message without one could not be sent again. */
    async sendFile(picked: PickedFile, receiver: User | undefined) {
      const key = await upload(picked);
      if (!isStillSignedIn()) return;
      const { file, height, path, width } = picked;
      const { name, size, type: mime } = file;
      await add({ attachment: { height, key, mime, name, path, size, width } }, receiver);
    },
    sendMessageAgain(entry: UnsentMessage) {
      const { createDate, tempId } = entry;
      const again = { ...entry, createDate: new Date().toISOString(), isFailed: undefined };
      change(tempId, again);
      void post(again, { createDate });
    },
    /** What is under way already arrives all the same. */
    cancelMessageSending: forget,
    async deleteMessage(id: string) {
      try {
        await fetchNetworkDelete(fillPath('/chats/v1.0/messages/:id', { id }));
        editPages<MessagesPage>(messagesPath, (pages) => dropMessage(pages, id));
        const listed = chats.find(({ userRefInterlocutor }) => userRefInterlocutor === userId);
        if (listed?.lastMessage?.id === id) updateChatLastMessage(userId, findNewest());
      } catch (error) {
        console.warn('The message was not deleted:', error);
      }
    },
  };
}
