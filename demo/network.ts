import { randomBytes } from 'node:crypto';

import type { WebSocket } from 'ws';

import type { ExceptionCode } from '../src/rules/exceptions.ts';
import { createWorld, type World } from './world/world.ts';

export type DemoNetwork = {
  readonly url: string;
  world: World;
  /** User ids by session cookie. */
  sessions: Map<string, string>;
  signIns: SignIn[];
  mails: Mail[];
  uploads: Map<string, Upload>;
  /** User ids by the token that opens their chat socket. */
  socketTokens: Map<string, string>;
  sockets: Map<WebSocket, string>;
  /** Phones registered for push messages, by token. */
  devices: Map<string, Device>;
  pushChannels: Set<PushChannel>;
  faults: Fault[];
  online: boolean;
  requests: ReceivedRequest[];
  createId(kind: string): string;
  readonly log: (line: string) => void;
};

export type SignIn = {
  email: string;
  code: string;
  token: string;
  purpose: 'signin' | 'email';
  /** Set when a member changes their address. */
  userId?: string;
  expires: number;
};

export type Mail = {
  date: string;
  to: string;
  subject: string;
  text: string;
  code?: string;
  link?: string;
};

/** A file announced by an "upload_url" request; `content` is set once it has arrived. */
type Upload = {
  maxSize: number;
  type: string;
  fields: Record<string, string>;
  content?: Uint8Array<ArrayBuffer>;
};

export type Device = { userId: string; waiting: PushMessage[] };

type PushChannel = { deviceToken: string; send(message: PushMessage): void };

export type PushMessage = {
  messageId: string;
  notification?: { title: string; body: string };
  data: { action: string };
};

export type Fault = {
  /** Any method when missing. */
  method?: string;
  /** Start of the path: "/chats/v1.0" (below "/api") or "/storage". */
  path: string;
  /** Matches only this path, with any query; not paths below it. */
  exact?: boolean;
  /** Number of affected requests; 1 if missing. */
  times?: number | 'always';
  /** In milliseconds. The usual response follows, unless another field replaces it. */
  delay?: number;
  hang?: boolean;
  disconnect?: boolean;
  /** 500 by default with `exception`, otherwise 200. */
  status?: number;
  /** Shorthand for the platform's error body with this code. */
  exception?: ExceptionCode;
  /** A text is sent as HTML, anything else as JSON. */
  body?: unknown;
};

/** A request to the API; `path` leaves out "/api". */
export type ReceivedRequest = { method: string; path: string; body?: unknown; userId?: string };

export function createDemoNetwork({ url, log }: Pick<DemoNetwork, 'url' | 'log'>): DemoNetwork {
  return { url, log, pushChannels: new Set(), ...createContents(url) };
}

/** Resets all data, but keeps push channels: the phones that opened them are still there. */
export function resetDemoNetwork(network: DemoNetwork): void {
  closeSockets(network);
  Object.assign(network, createContents(network.url));
}

export function closeSockets(network: DemoNetwork, userId?: string): void {
  for (const [socket, owner] of network.sockets) {
    if (userId === undefined || owner === userId) socket.close(1012, 'The service restarts.');
  }
}

export function createSecret(): string {
  return randomBytes(18).toString('base64url');
}

function createContents(url: string): Omit<DemoNetwork, 'url' | 'log' | 'pushChannels'> {
  let lastId = 1000;
  return {
    world: createWorld({ url, now: new Date() }),
    sessions: new Map(),
    signIns: [],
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
