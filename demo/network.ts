import { randomBytes } from 'node:crypto';

import type { WebSocket } from 'ws';

import type { ExceptionCode } from '../src/rules/exceptions.ts';
import { createWorld, type World } from './world/world.ts';

/** A running demo network: its data, sessions and received requests. */
export type DemoNetwork = {
  /** Base URL, without a slash at the end. */
  readonly url: string;
  world: World;
  /** User ids of signed-in devices, by the value of their cookie. */
  sessions: Map<string, string>;
  /** Codes and links that were mailed and not yet used. */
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
  /** A fresh identifier, such as "message-1001". */
  createId(kind: string): string;
  /** Logs events for people who run the network; silent in tests. */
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

/** `waiting`: messages while it is offline. */
export type Device = { userId: string; waiting: PushMessage[] };

type PushChannel = { deviceToken: string; send(message: PushMessage): void };

/** A message as the phone's messaging service hands it to the app. */
export type PushMessage = {
  messageId: string;
  notification?: { title: string; body: string };
  data: { action: string };
};

/** A fault for the next requests of a path: replaces their response, or delays it. */
export type Fault = {
  /** Any method when missing. */
  method?: string;
  /** Start of the path: "/chats/v1.0" (below "/api") or "/storage". */
  path: string;
  /** Matches only this path, with any query; not paths below it. */
  exact?: boolean;
  /** Number of affected requests; 1 if missing. */
  times?: number | 'always';
  /** Delay in ms. Alone, the usual response follows. */
  delay?: number;
  /** Never responds. */
  hang?: boolean;
  /** The connection breaks. */
  disconnect?: boolean;
  /** The response's status; 500 by default with `exception`, else 200. */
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

/** Resets all data. Sockets close; push channels stay open, as their phones are still there. */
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
