import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';

import { WebSocketServer } from 'ws';

import { readJson } from './family.ts';
import type { DemoNetwork } from './network.ts';

const sockets = new WebSocketServer({ noServer: true, clientTracking: false });

export function openSocket(
  network: DemoNetwork,
  request: IncomingMessage,
  socket: Duplex,
  head: Buffer,
): void {
  const { pathname, searchParams } = new URL(request.url ?? '/', network.url);
  const token = searchParams.get('token') ?? '';
  const userId = network.socketTokens.get(token);
  if (!network.online || pathname !== '/ws/chats' || userId === undefined) {
    socket.on('error', () => {});
    socket.end(network.online ? 'HTTP/1.1 401 Unauthorized\r\nConnection: close\r\n\r\n' : undefined);
    return;
  }
  network.socketTokens.delete(token);
  sockets.handleUpgrade(request, socket, head, (client) => {
    network.sockets.set(client, userId);
    client.on('close', () => network.sockets.delete(client));
    client.on('error', () => client.terminate());
    client.on('message', (data) => {
      const frame = readJson(String(data)) as { action?: unknown } | null | undefined;
      if (frame?.action === 'ping') return;
      client.send(JSON.stringify({ type: 'error', error: 'The action is unknown.' }));
    });
  });
}

export function sendFrame(network: DemoNetwork, userId: string, frame: Record<string, unknown>): void {
  for (const [socket, owner] of network.sockets) {
    if (owner === userId) socket.send(JSON.stringify(frame));
  }
}
