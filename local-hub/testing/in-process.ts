// The hub inside a unit test: `fetch` and `WebSocket` reach it without a network, as from a phone with a cookie store.
import type { Hub } from '../hub';
import { SIGNED_OUT, tokenIn } from '../hub';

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
  onmessage: ((event: { data: string }) => void) | null = null;
  onclose: ((event: { code: number }) => void) | null = null;
  onerror: (() => void) | null = null;
  #leave: (() => void) | null = null;

  constructor(_address: string, _protocols: undefined, options: { headers?: Record<string, string> } = {}) {
    // Android sends what its cookie store holds ahead of the socket's own header.
    setTimeout(() => this.#open(`${this.storedCookies}; ${options.headers?.Cookie}`), 0);
  }

  #open(cookies: string) {
    if (this.readyState !== 0) return;
    const socket = {
      send: (data: string) => void setTimeout(() => this.readyState === 1 && this.onmessage?.({ data }), 0),
      close: (code: number) => void setTimeout(() => this.#closed(code), 0),
    };
    this.readyState = 1;
    this.#leave = this.hub.connect(socket, tokenIn(cookies));
    this.onopen?.();
    if (!this.#leave) socket.close(SIGNED_OUT);
  }

  close(code = 1000) {
    setTimeout(() => this.#closed(code), 0);
  }

  #closed(code: number) {
    if (this.readyState === 3) return;
    this.readyState = 3;
    this.#leave?.();
    this.onclose?.({ code });
  }
}
