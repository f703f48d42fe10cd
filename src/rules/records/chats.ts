import type { User } from './users.ts';

export type ChatMessage = {
  id: string;
  /** The app's id for the message while it was being sent. */
  tempId?: string;
  userRefSender: string;
  userRefReceiver?: string;
  createDate: string;
  text?: string | null;
  attachment?: ChatAttachment | null;
};

export type UnsentMessage = Omit<ChatMessage, 'id' | 'tempId' | 'userRefReceiver'> & {
  tempId: string;
  userRefReceiver: string;
  userReceiver?: User;
  isFailed?: boolean;
};

export type ChatAttachment = {
  key: string;
  mime?: string | null;
  name?: string | null;
  size?: number | null;
  width?: number | null;
  height?: number | null;
  url?: string | null;
  /** The file on the phone that sent it. */
  path?: string | null;
};

export type Chat = {
  /** The other member; identifies the chat. */
  userRefInterlocutor: string;
  userInterlocutor?: User;
  lastMessage?: ChatMessage | null;
  seenDateOwner?: string | null;
  seenDateInterlocutor?: string | null;
};
