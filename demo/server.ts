import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo, Socket } from 'node:net';

import { getRequestListener } from '@hono/node-server';

import { api } from './api.ts';
import { type AppSource, createAppFiles, forwardRequest, forwardSocket } from './app-files.ts';
import { type Controls, createControlPages, createControls } from './controls.ts';
import { createFamily } from './family.ts';
import { mailPage } from './mails.ts';
import { createDemoNetwork } from './network.ts';
import { legalPages } from './pages.ts';
import { paymentPages } from './payments.ts';
import { pictures, resizedPictures } from './pictures.ts';
import { receipts } from './receipts.ts';
import { Refusal } from './refusals.ts';
import { openSocket } from './sockets.ts';
import { breakConnection, applyFault } from './steering.ts';
import { storage } from './storage.ts';

export type Demo = Controls & {
  url: string;
  close(): Promise<void>;
};

type DemoOptions = {
  port?: number;
  app?: AppSource;
  log?: (line: string) => void;
};

export async function startDemo({ port = 0, app, log = () => {} }: DemoOptions = {}): Promise<Demo> {
  const server = createServer();
  // With a short timeout, a slow caller could send its next request just as the connection closes.
  server.keepAliveTimeout = 60_000;
  const connections = new Set<Socket>();
  server.on('connection', (socket) => {
    connections.add(socket);
    socket.on('close', () => connections.delete(socket));
  });
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, '127.0.0.1', resolve);
  });
  const url = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  const network = createDemoNetwork({ url, log });
  const controls = createControls(network);
  const controlPages = createControlPages(network, controls);
  const answer = getRequestListener((request) =>
    new URL(request.url).pathname.startsWith('/demo/')
      ? controlPages.fetch(request)
      : site.fetch(request, { network, world: network.world }),
  );

  const serveApp =
    app && 'directory' in app ? getRequestListener(createAppFiles(app.directory).fetch) : undefined;
  const handle = async (request: IncomingMessage, response: ServerResponse) => {
    const path = request.url ?? '/';
    if (!isWithin(path, OWN)) {
      if (serveApp) await serveApp(request, response);
      else if (app && 'metro' in app) forwardRequest(app.metro, request, response);
      else response.writeHead(404).end();
    } else if (!network.online && isWithin(path, PLATFORM)) {
      breakConnection(request);
    } else if (!isWithin(path, PLATFORM) || !(await applyFault(network, request, response))) {
      await answer(request, response);
    }
  };
  // This only fails if the client disconnects midway.
  server.on('request', (request, response) => handle(request, response).catch(() => response.destroy()));
  server.on('upgrade', (request, socket, head) => {
    if (isWithin(request.url ?? '/', ['/ws'])) openSocket(network, request, socket, head);
    else if (app !== undefined && 'metro' in app) forwardSocket(app.metro, request, socket, head);
    else socket.destroy();
  });

  return {
    ...controls,
    url,
    close: () =>
      new Promise((resolve) => {
        server.close(() => resolve());
        // Sockets and push channels would otherwise stay open for ever.
        for (const socket of connections) socket.destroy();
      }),
  };
}

const PLATFORM = ['/api', '/storage', '/pictures', '/_next', '/pay', '/receipts', '/privacy', '/terms'];
const OWN = [...PLATFORM, '/mail', '/demo'];

const site = createFamily();
site.route('/api', api);
site.route('/storage', storage);
site.route('/pictures', pictures);
site.route('/_next', resizedPictures);
site.route('/pay', paymentPages);
site.route('/receipts', receipts);
site.route('/mail', mailPage);
site.route('/', legalPages);
site.onError((error, c) => {
  if (error instanceof Refusal) return c.text(error.message, error.status);
  console.error(error);
  return c.text('Something went wrong.', 500);
});

function isWithin(path: string, folders: string[]): boolean {
  return folders.some(
    (folder) => path === folder || path.startsWith(`${folder}/`) || path.startsWith(`${folder}?`),
  );
}
