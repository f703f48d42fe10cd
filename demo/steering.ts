import type { IncomingMessage, ServerResponse } from 'node:http';
import { text as readText } from 'node:stream/consumers';

import { addPerson, findPerson, openSession } from './api/auth.ts';
import { readJson } from './family.ts';
import { closeSockets, type DemoNetwork, type Fault, type Mail, type ReceivedRequest } from './network.ts';
import { SESSION_COOKIE } from './permissions.ts';
import { MAIN_MEMBER_EMAIL } from './world/people.ts';
import type { World } from './world/world.ts';

type Stored<Row> = Row extends { id: string }
  ? Pick<Row, 'id'> & { [Field in keyof Row]?: Row[Field] | null }
  : never;

type Records = {
  [Table in keyof World]?: World[Table] extends (infer Row)[] ? Stored<Row>[] : never;
};

export function createSteering(network: DemoNetwork) {
  return {
    fail(fault: Fault): void {
      network.faults.push(fault);
    },
    setOnline({ online }: { online: boolean }): void {
      network.online = online;
      if (!online) for (const socket of network.sockets.keys()) socket.terminate();
    },
    /** Like a restart of the chat service. */
    dropSockets(): void {
      closeSockets(network);
      network.socketTokens.clear();
    },
    /** Leaves the chat sockets open but silent, as a phone may find them after a while in a pocket. */
    silenceSockets(): void {
      network.sockets.clear();
    },
    /** Updates records by id, and adds new ones, which must be complete, as from `makeResource`. */
    store(records: Records): void {
      for (const [table, rows] of Object.entries(records)) {
        const stored = network.world[table as keyof World] as { id: string }[];
        for (const row of rows) {
          const known = stored.find(({ id }) => id === row.id);
          if (known === undefined) stored.push(row);
          else Object.assign(known, row);
        }
      }
    },
    /** Newest first. */
    mails(): Mail[] {
      return network.mails;
    },
    /** Oldest first, including those made to fail. */
    requests(): ReceivedRequest[] {
      return network.requests;
    },
    /** Returns a cookie for Playwright's `addCookies`. */
    signIn({ email = MAIN_MEMBER_EMAIL }: { email?: string } = {}) {
      const person = findPerson(network, email) ?? addPerson(network, email);
      const value = openSession(network, person);
      return { name: SESSION_COOKIE, value, url: network.url, httpOnly: true, sameSite: 'Lax' as const };
    },
  };
}

/** Returns false if the usual response should follow. */
export async function applyFault(
  network: DemoNetwork,
  request: IncomingMessage,
  response: ServerResponse,
): Promise<boolean> {
  const { method = 'GET', url = '/' } = request;
  const fault = takeFault(network, method, url);
  if (fault === undefined) return false;
  if (fault.delay !== undefined) await new Promise((resolve) => setTimeout(resolve, fault.delay));
  const { exception, status = exception === undefined ? 200 : 500, hang, disconnect } = fault;
  const isAnswered = fault.status !== undefined || fault.body !== undefined || exception !== undefined;
  if (!isAnswered && !hang && !disconnect) return false;
  // A client still sending would take an early response for a broken connection.
  const sent = await readText(request);
  if (url.startsWith('/api/')) {
    recordRequest(network, { method, path: url.slice('/api'.length), body: readJson(sent) });
  }
  if (disconnect) breakConnection(request);
  if (hang || disconnect) return true;
  const body = fault.body ?? { message: '', ...(exception === undefined ? {} : { details: { exception } }) };
  response.writeHead(status, { 'Content-Type': typeof body === 'string' ? 'text/html' : 'application/json' });
  response.end(status === 204 ? undefined : typeof body === 'string' ? body : JSON.stringify(body));
  return true;
}

/** Browsers repeat a request whose connection closes without a response, so this sends an invalid one. */
export function breakConnection(request: IncomingMessage): void {
  request.socket.end('?\r\n');
}

export function recordRequest(network: DemoNetwork, request: ReceivedRequest): void {
  network.requests.push(request);
  if (network.requests.length > 2000) network.requests.splice(0, 1000);
}

function takeFault(network: DemoNetwork, method: string, url: string): Fault | undefined {
  const path = url.replace(/^\/api\//, '/');
  const fault = network.faults.find(
    (candidate) =>
      (candidate.method === undefined || candidate.method === method) &&
      (candidate.exact ? path.split('?')[0] === candidate.path : path.startsWith(candidate.path)),
  );
  if (fault === undefined || fault.times === 'always') return fault;
  fault.times = (fault.times ?? 1) - 1;
  if (fault.times <= 0) network.faults.splice(network.faults.indexOf(fault), 1);
  return fault;
}
