import { createContext, useContext, useMemo, type ReactNode } from 'react';

import { build } from '#/device/build';
import { fillPath } from '#/rules/paths';
import type { Chat, ChatMessage } from '#/rules/records/chats';
import { uniqueBy } from '#/rules/unique-by';

import { PAGED_KEY } from './cache';
import { useRefetchFailed, useRefetchFamilies } from './cache-resets';
import { useEditRecords } from './cached-records';
import {
  addMessage,
  dropChat,
  markRead,
  mergeChat,
  setLastMessage,
  type ChatsPage,
  type MessagesPage,
} from './chat-list';
import { useQuietFetchers } from './fetchers';
import { useEditPages, usePages } from './pages';
import { useAccountUserId } from './queries';
import { useWebSocket } from './use-web-socket';

const CHATS_PATH = '/chats/v1.0';

type ChatsValue = {
  /** Not in order: a chat keeps its place when a message comes. */
  chats: Chat[];
  removeChat: (userRefInterlocutor: string) => void;
  seeChat: (userRefInterlocutor: string) => Promise<void>;
  /** Without a last message, removes the chat. `chat` is added if it is not in the list yet. */
  updateChatLastMessage: (userRefInterlocutor: string, lastMessage?: ChatMessage | null, chat?: Chat) => void;
};

const ChatsContext = createContext<ChatsValue | null>(null);

export function useChats(): ChatsValue {
  const value = useContext(ChatsContext);
  if (!value) throw new Error('The chats are read outside ChatsProvider.');
  return value;
}

export function useChatFromList(userRefInterlocutor: string): Chat | undefined {
  return useChats().chats.find((chat) => chat.userRefInterlocutor === userRefInterlocutor);
}

export function getChatMessagesPath(userRefInterlocutor: string): string {
  return fillPath('/chats/v1.0/:userId/messages', { userId: userRefInterlocutor });
}

export function useChatPages() {
  return usePages<ChatsPage>(useAccountUserId() && CHATS_PATH, { loadsAll: true });
}

export function ChatsProvider({ children }: { children: ReactNode }) {
  const { fetchNetworkPut } = useQuietFetchers();
  const editPages = useEditPages();
  const { pages } = useChatPages();

  const value = useMemo((): ChatsValue => {
    const editChats = (edit: (pages: ChatsPage[]) => ChatsPage[]) => editPages<ChatsPage>(CHATS_PATH, edit);
    const chats = pages
      .flatMap((page) => page.chats ?? [])
      .filter(({ userInterlocutor }) => !userInterlocutor?.blocked);
    return {
      chats: uniqueBy(chats, ({ userRefInterlocutor }) => userRefInterlocutor),
      removeChat: (interlocutor) => editChats((pages) => dropChat(pages, interlocutor)),
      async seeChat(interlocutor) {
        try {
          const path = fillPath('/chats/v1.0/:userId/messages/read', { userId: interlocutor });
          const { chat } = await fetchNetworkPut<{ chat: Chat }>(path);
          editChats((pages) => markRead(pages, chat));
        } catch (error) {
          console.warn('The chat could not be marked as read:', error);
        }
      },
      updateChatLastMessage: (interlocutor, lastMessage, chat) =>
        editChats((pages) => setLastMessage(pages, interlocutor, lastMessage, chat)),
    };
    // The functions read the cache when called, so only new chats need a new value.
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, [pages]);

  return (
    <ChatsContext value={value}>
      <ChatsWebSocket />
      {children}
    </ChatsContext>
  );
}

type Frame = {
  type?: string;
  chat?: Chat;
  message?: ChatMessage;
  messageId?: string;
  error?: unknown;
};

function ChatsWebSocket() {
  const userId = useAccountUserId();
  const { fetchNetworkPost } = useQuietFetchers();
  const editPages = useEditPages();
  const { removeRecord } = useEditRecords();
  const refetchFamilies = useRefetchFamilies();
  const refetchFailed = useRefetchFailed();

  const getUrl = async () => {
    const { token } = await fetchNetworkPost<{ token: string }>('/auth/v1.0/ws/token');
    return `${build.urlWs}/chats?token=${encodeURIComponent(token)}`;
  };

  const takeFrame = (text: string) => {
    const { type, chat, message, messageId, error } = JSON.parse(text) as Frame;
    if (type === 'error') console.warn('Chats socket:', error);
    if (type !== 'chatSeen' && type !== 'message' && type !== 'messageDeleted') return;
    const record = { chatSeen: chat, message, messageDeleted: messageId }[type];
    if (!chat || !record) throw new Error(`"${type}" brings no record.`);

    const messagesPath = getChatMessagesPath(chat.userRefInterlocutor);
    if (type === 'message' && message) {
      editPages<MessagesPage>(messagesPath, (pages) => addMessage(pages, message));
    }
    if (type === 'messageDeleted' && messageId) {
      removeRecord(messagesPath, 'messages', messageId);
    }
    editPages<ChatsPage>(CHATS_PATH, (pages) => mergeChat(pages, chat));
  };

  useWebSocket(
    userId ? getUrl : undefined,
    {
      onopen({ isAgain }) {
        if (!isAgain) return;
        refetchFamilies([`${PAGED_KEY}/chats/`]);
        refetchFailed();
      },
      onmessage(text) {
        try {
          takeFrame(text);
        } catch (error) {
          console.warn('Chats socket frame:', error);
        }
      },
    },
    userId,
  );
  return null;
}
