import { randomBytes } from 'node:crypto';

import type { WebSocket } from 'ws';

import type { ExceptionCode } from '../src/rules/exceptions.ts';
import { createWorld, type World } from './world/world.ts';

/** One running demo network: what it has stored, who is signed in, and what was asked of it. */
export type DemoNetwork = {
  /** Address at which it is reached, without a slash at the end. */
  readonly url: string;
  world: World;
  /** Signed-in devices by the value of their cookie. */
  sessions: Map<string, Session>;
  /** Codes and links that were mailed and not yet used. */
  signIns: SignIn[];
  /** Times of failed sign-ins by e-mail address. */
  failures: Map<string, number[]>;
  mails: Mail[];
  uploads: Map<string, Upload>;
  /** Tokens that open a chat socket, with the user whom they stand for. */
  socketTokens: Map<string, string>;
  sockets: Map<WebSocket, string>;
  /** Phones that asked for push messages, with their owner. */
  devices: Map<string, Device>;
  pushChannels: Set<PushChannel>;
  faults: Fault[];
  online: boolean;
  requests: ReceivedRequest[];
  /** A fresh identifier, such as "message-1001". */
  createId(kind: string): string;
  /** Tells whoever runs the network what happens; silent in tests. */
  readonly log: (line: string) => void;
};

type Session = { userId: string; createDate: string; device: Record<string, unknown> };

export type SignIn = {
  email: string;
  code: string;
  token: string;
  purpose: 'signin' | 'email';
  /** Who changes the address, when it is for that. */
  userId?: string;
  expires: number;
};

export type Mail = {
  id: string;
  date: string;
  to: string;
  subject: string;
  text: string;
  code?: string;
  link?: string;
};

/** A file that was announced by an "upload_url" request; `content` is there once it has arrived. */
type Upload = {
  maxSize: number;
  type: string;
  fields: Record<string, string>;
  content?: Uint8Array<ArrayBuffer>;
};

/** Messages wait while the phone can't be reached. */
export type Device = { userId: string; locale: string; waiting: PushMessage[] };

type PushChannel = { deviceToken: string; send(message: PushMessage): void };

/** A message as the phone's messaging service hands it to the app. */
export type PushMessage = {
  messageId: string;
  notification?: { title: string; body: string };
  data: { action: string };
};

/** What happens to the next requests of a path in place of their answer, or before it. */
export type Fault = {
  /** Any method when missing. */
  method?: string;
  /** How the address begins: "/chats/v1.0" (of the API) or, in full, "/storage". */
  path: string;
  /** Only the path itself, whatever its query; not what lies below it. */
  exact?: boolean;
  /** How many requests it meets: 1 when missing. */
  times?: number | 'always';
  /** Milliseconds to wait first. Alone, the usual answer follows. */
  delay?: number;
  /** No answer ever comes. */
  hang?: boolean;
  /** The connection breaks. */
  disconnect?: boolean;
  /** The status of a made-up answer; 500 when only an exception is given, else 200. */
  status?: number;
  /** Shorthand for the platform's error body with this code. */
  exception?: ExceptionCode;
  /** A text is sent as HTML, anything else as JSON. */
  body?: unknown;
};

/** One request of the API; the path begins behind "/api". */
export type ReceivedRequest = { method: string; path: string; body?: unknown; userId?: string };

export function createDemoNetwork({ url, log }: Pick<DemoNetwork, 'url' | 'log'>): DemoNetwork {
  return { url, log, pushChannels: new Set(), ...createContents(url) };
}

/** Back to how it began. Sockets close; push channels stay open, as their phones are still there. */
export function resetDemoNetwork(network: DemoNetwork): void {
  closeSockets(network);
  Object.assign(network, createContents(network.url));
}

export function closeSockets(network: DemoNetwork, userId?: string): void {
  for (const [socket, owner] of network.sockets) {
    if (userId === undefined || owner === userId) socket.close(1012, 'The service restarts.');
  }
}

/** Unguessable texts: session cookies, link tokens, storage keys. */
export function createSecret(): string {
  return randomBytes(18).toString('base64url');
}

function createContents(url: string): Omit<DemoNetwork, 'url' | 'log' | 'pushChannels'> {
  let lastId = 1000;
  return {
    world: createWorld({ url, now: new Date() }),
    sessions: new Map(),
    signIns: [],
    failures: new Map(),
    mails: [],
    uploads: new Map(),
    socketTokens: new Map(),
    sockets: new Map(),
    devices: new Map(),
    faults: [],
    online: true,
    requests: [],
    createId: (kind: string) => `${kind}-${(lastId += 1)}`,
  };
}
