// The hub inside a unit test: `fetch` and `WebSocket` reach it without a network, as from a phone with a cookie store.
import type { Hub } from '../hub';
import { tokenIn } from '../hub';
import type { SocketListener } from '../hub-records';
import type { SocketRoute } from '../sockets';
import { socketRoute } from '../sockets';

export interface InProcess {
  /** The phone's cookie store: what the sign-in steps ride on before there is a session token. */
  clearCookies(): void;
}

/** Connects the test's globals to the hub. */
export function connectInProcess(hub: Hub): InProcess {
  let cookies = '';
  globalThis.fetch = async (input, init) => {
    const request = new Request(input, init);
    const headers = new Headers(request.headers);
    if (request.credentials === 'include' && cookies !== '') headers.set('Cookie', cookies);
    const answer = await hub.fetch(new Request(request, { headers }));
    const set = answer.headers.get('Set-Cookie');
    if (set && request.credentials === 'include') cookies = set.includes('Max-Age=0') ? '' : (set.split(';')[0] ?? '');
    return answer;
  };
  globalThis.WebSocket = class extends InProcessSocket {
    protected hub = hub;
    protected storedCookies = cookies;
  } as unknown as typeof WebSocket;
  return { clearCookies: () => void (cookies = '') };
}

/** The phone's end of a socket, with the little of the browser's interface that the app uses. */
abstract class InProcessSocket {
  protected abstract hub: Hub;
  protected abstract storedCookies: string;
  readyState = 0;
  onopen: (() => void) | null = null;
  onmessage: ((event: { data: string | ArrayBuffer }) => void) | null = null;
  onclose: ((event: { code: number; reason: string }) => void) | null = null;
  onerror: (() => void) | null = null;
  #listener?: SocketListener;

  constructor(address: string, _protocols: undefined, options: { headers?: Record<string, string> } = {}) {
    setTimeout(() => {
      const route = socketRoute(this.hub, new URL(address));
      if (!route) return this.#closed(1006);
      // Android sends what its cookie store holds ahead of the socket's own header.
      const open = () => this.#open(route, `${this.storedCookies}; ${options.headers?.Cookie}`);
      if (route.opensAfterMs > 0) setTimeout(open, route.opensAfterMs);
      else open();
    }, 0);
  }

  #open(route: SocketRoute, cookies: string) {
    this.readyState = 1;
    this.#listener = route.accept(tokenIn(cookies), {
      send: (sent) => {
        const data = typeof sent === 'string' ? sent : new Uint8Array(sent).buffer;
        setTimeout(() => this.readyState === 1 && this.onmessage?.({ data }), 0);
      },
      close: (code, reason) => void setTimeout(() => this.#closed(code, reason), 0),
    });
    this.onopen?.();
  }

  send(text: string) {
    if (this.readyState === 0) throw new Error('INVALID_STATE_ERR');
    setTimeout(() => this.readyState === 1 && this.#listener?.receive?.(text), 0);
  }

  /** As on Android, one that is still connecting opens all the same. */
  close(code = 1000) {
    if (this.readyState !== 0) setTimeout(() => this.#closed(code), 0);
  }

  #closed(code: number, reason = '') {
    if (this.readyState === 3) return;
    this.readyState = 3;
    this.#listener?.leave();
    this.onclose?.({ code, reason });
  }
}
