import type { User } from './users.ts';

/** One message of a conversation: a text or a file. */
export type ChatMessage = {
  id: string;
  /** The app's id for the message while it was being sent. */
  tempId?: string;
  /** The author. */
  userRefSender: string;
  userRefReceiver?: string;
  createDate: string;
  text?: string | null;
  attachment?: ChatAttachment | null;
};

/** A message that the platform has not accepted yet. */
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
  /** In bytes. */
  size?: number | null;
  /** Pictures and videos only. */
  width?: number | null;
  height?: number | null;
  /** Set by the platform. */
  url?: string | null;
  /** The file on the phone that sent it. */
  path?: string | null;
};

/** A conversation in the chat list. */
export type Chat = {
  /** The other member; identifies the chat. */
  userRefInterlocutor: string;
  userInterlocutor?: User;
  lastMessage?: ChatMessage | null;
  seenDateOwner?: string | null;
  seenDateInterlocutor?: string | null;
};
