// Passes requests and sockets on to the bundler, so that hub and app share one address during development too.
import type { IncomingMessage, ServerResponse } from 'node:http';
import { request as ask } from 'node:http';
import { connect } from 'node:net';
import type { Duplex } from 'node:stream';

/**
 * Relays the app's traffic to another server: a plain request as a second HTTP request, a socket
 * over a raw TCP connection on which the request head is written again by hand. After that both
 * only pipe bytes.
 */
export function passOn(server: string, request: IncomingMessage, response: ServerResponse) {
  const { method, url, headers } = request;
  const onward = ask(new URL(url ?? '/', server), { method, headers }, (answer) => {
    response.writeHead(answer.statusCode ?? 502, answer.headers);
    answer.pipe(response);
  });
  onward.on('error', () =>
    response.writeHead(503).end('The bundler is still starting. Load the page again in a moment.'),
  );
  request.pipe(onward);
}

export function passSocketOn(server: string, request: IncomingMessage, stream: Duplex) {
  const { hostname, port } = new URL(server);
  const onward = connect(Number(port), hostname, () => {
    // rawHeaders alternates names and values, so places 0 and 1 make one line; repeated headers
    // survive.
    const headers = request.rawHeaders.flatMap((name, at, all) => (at % 2 ? [] : [`${name}: ${all[at + 1]}`]));
    onward.write([`GET ${request.url} HTTP/1.1`, ...headers, '', ''].join('\r\n'));
    onward.pipe(stream).pipe(onward);
  });
  // pipe carries no errors across, so a failure on either side must destroy both sockets.
  for (const end of [onward, stream]) end.on('error', () => [onward, stream].forEach((other) => other.destroy()));
}
