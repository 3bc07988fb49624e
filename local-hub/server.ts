// The local hub on a port: its REST interface, its sockets and, beside them, the browser build of the app.
import fs from 'node:fs';
import type { IncomingMessage } from 'node:http';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import path from 'node:path';

import { getRequestListener } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import { WebSocketServer } from 'ws';

import type { Hub } from './hub';
import { tokenIn } from './hub';
import { passOn, passSocketOn } from './pass-on';
import { socketRoute } from './sockets';

const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.png': 'image/png',
  '.ttf': 'font/ttf',
};

export interface RunningHub {
  address: string;
  stop(): Promise<void>;
}

interface ServeOptions {
  /** 0 takes any free port. */
  port?: number;
  /** The folder of the browser build, or the address of a bundler. Without it only the hub is served. */
  app?: string;
}

/** Fails with the code EADDRINUSE when the port is taken. */
export async function serveHub(hub: Hub, { port = 0, app }: ServeOptions = {}): Promise<RunningHub> {
  const bundler = app?.startsWith('http:') ? app : undefined;
  const answer = getRequestListener(async (request, { outgoing }) => {
    const { pathname } = new URL(request.url);
    if (!pathname.startsWith('/api/')) return app ? appFile(app, pathname) : new Response(null, { status: 404 });
    try {
      return await hub.fetch(request);
    } catch {
      // As a network failure would end it.
      outgoing.destroy();
      return RESPONSE_ALREADY_SENT;
    }
  });
  const server = createServer((request, response) => {
    if (bundler && !request.url?.startsWith('/api/')) passOn(bundler, request, response);
    else void answer(request, response);
  });
  // On a connection that it has used before, a browser sends a lost request again by itself. Nothing else keeps it from that.
  if (app) server.maxRequestsPerSocket = 1;

  const sockets = new WebSocketServer({ noServer: true });
  server.on('upgrade', (request, stream, head) => {
    const url = new URL(request.url ?? '', 'http://hub');
    const route = socketRoute(hub, url);
    if (!route) return bundler ? passSocketOn(bundler, request, stream) : stream.destroy();
    // The phone may hang up before its socket has opened.
    stream.on('error', () => stream.destroy());
    const open = () => {
      if (hub.down) return stream.destroy();
      return sockets.handleUpgrade(request, stream, head, (socket) => {
        const listener = route.accept(tokenIn(cookiesOf(request, url.searchParams)), {
          send: (data) => socket.send(data),
          close: (code, reason) => void socket.close(code, reason),
        });
        socket.on('message', (data) => listener?.receive?.(String(data)));
        socket.on('close', () => listener?.leave());
      });
    };
    setTimeout(open, route.opensAfterMs);
  });

  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, resolve);
  });
  return {
    address: `http://localhost:${(server.address() as AddressInfo).port}`,
    async stop() {
      sockets.close();
      for (const socket of sockets.clients) socket.terminate();
      server.closeAllConnections();
      await new Promise((resolve) => server.close(resolve));
    },
  };
}

/** A page's socket can carry no headers, so its session travels in the address. */
const cookiesOf = (request: IncomingMessage, query: URLSearchParams) =>
  query.get('Authorization') ?? request.headers.cookie ?? '';

/** A file of the browser build, or its page for every route of the app. */
function appFile(folder: string, pathname: string) {
  const file = path.join(folder, path.normalize(decodeURIComponent(pathname)));
  const found = file.startsWith(folder) && path.extname(file) !== '' && fs.existsSync(file);
  const shown = found ? file : path.join(folder, 'index.html');
  const headers = {
    'Content-Type': TYPES[path.extname(shown)] ?? 'application/octet-stream',
    // The bundles' names change with their content.
    'Cache-Control': found ? 'public, max-age=31536000, immutable' : 'no-cache',
  };
  return new Response(new Uint8Array(fs.readFileSync(shown)), { headers });
}
