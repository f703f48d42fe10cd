import { createHash } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import { type IncomingMessage, request as sendRequest, type ServerResponse } from 'node:http';
import { connect } from 'node:net';
import { extname, join, normalize } from 'node:path';
import type { Duplex } from 'node:stream';

/** The app in the browser: an exported build, or the address of the running development bundler. */
export type AppSource = { directory: string } | { metro: string };

/** Serves files of the exported build. */
export async function serveFile(
  directory: string,
  request: IncomingMessage,
  response: ServerResponse,
): Promise<void> {
  const { pathname } = new URL(request.url ?? '/', 'http://localhost');
  // URLs of app screens have no extension: they all open the same page.
  const path = extname(pathname) === '' ? '/index.html' : normalize(decodePath(pathname));
  const content = await readFile(join(directory, path)).catch(() => undefined);
  if (content === undefined) {
    response.writeHead(404).end();
    return;
  }
  const tag = `"${createHash('sha1').update(content).digest('base64url')}"`;
  const headers = {
    'Content-Type': TYPES[extname(path)] ?? 'application/octet-stream',
    // The bundler adds a content hash to all file names except pages.
    'Cache-Control': /[.-][0-9a-f]{32}\./.test(path) ? 'public, max-age=31536000, immutable' : 'no-cache',
    ETag: tag,
  };
  const isKnown = request.headers['if-none-match'] === tag;
  response
    .writeHead(isKnown ? 304 : 200, headers)
    .end(isKnown || request.method === 'HEAD' ? undefined : content);
}

/** Forwards a request to the bundler. */
export function forwardRequest(metro: string, request: IncomingMessage, response: ServerResponse): void {
  const onward = sendRequest(
    new URL(request.url ?? '/', metro),
    { method: request.method, headers: headersFor(metro, request) },
    (answer) => {
      response.writeHead(answer.statusCode ?? 502, answer.headers);
      answer.pipe(response);
    },
  );
  onward.on('error', () => {
    if (response.headersSent) response.destroy();
    else
      response
        .writeHead(502, { 'Content-Type': 'text/plain' })
        .end('The development bundler does not answer yet.');
  });
  response.on('close', () => onward.destroy());
  request.pipe(onward);
}

/** Forwards a socket to the bundler, for live reload. */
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

function decodePath(path: string): string {
  try {
    return decodeURIComponent(path);
  } catch {
    return path;
  }
}

const TYPES: Record<string, string> = {
  '.css': 'text/css; charset=utf-8',
  '.gif': 'image/gif',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.map': 'application/json',
  '.otf': 'font/otf',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.txt': 'text/plain; charset=utf-8',
  '.wasm': 'application/wasm',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
};
