import { type IncomingMessage, request as sendRequest, type ServerResponse } from 'node:http';
import { connect } from 'node:net';
import { extname } from 'node:path';
import type { Duplex } from 'node:stream';

import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';

export type AppSource = { directory: string } | { metro: string };

/** URLs of the app's screens have no extension: they all open the same page. */
export function createAppFiles(root: string): Hono {
  const page = serveStatic({ root, path: 'index.html' });
  const file = serveStatic({
    root,
    // File names contain a hash of the content. Only the favicon's doesn't, so a new one shows late.
    onFound: (_, c) => c.header('Cache-Control', 'public, max-age=31536000, immutable'),
  });
  return new Hono().use((c, next) => (extname(c.req.path) === '' ? page : file)(c, next));
}

export function forwardRequest(metro: string, request: IncomingMessage, response: ServerResponse): void {
  const onward = sendRequest(
    new URL(request.url ?? '/', metro),
    { method: request.method, headers: headersFor(metro, request) },
    (answer) => {
      response.writeHead(answer.statusCode ?? 502, answer.headers);
      answer.pipe(response);
    },
  );
  onward.on('error', () => response.destroy());
  response.on('close', () => onward.destroy());
  request.pipe(onward);
}

export function forwardSocket(metro: string, request: IncomingMessage, socket: Duplex, head: Buffer): void {
  const { hostname, port } = new URL(metro);
  const onward = connect(Number(port || 80), hostname, () => {
    const headers = Object.entries(headersFor(metro, request)).flatMap(([name, value]) =>
      [value ?? []].flat().map((text) => `${name}: ${text}`),
    );
    onward.write([`${request.method} ${request.url} HTTP/1.1`, ...headers, '', ''].join('\r\n'));
    onward.write(head);
    onward.pipe(socket).pipe(onward);
  });
  onward.on('error', () => socket.destroy());
  socket.on('error', () => onward.destroy());
  socket.on('close', () => onward.destroy());
}

// The bundler refuses requests from other origins.
function headersFor(metro: string, request: IncomingMessage) {
  const { host, origin } = new URL(metro);
  return { ...request.headers, host, ...(request.headers.origin === undefined ? {} : { origin }) };
}
