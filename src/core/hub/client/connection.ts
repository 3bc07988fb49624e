// The hub that the app talks to and the session it talks with, one of each at a time.
import { createStore, useStore } from 'zustand';

import { ACCOUNT_HEADER, shownAccount } from '@/platform/shown-account';
import { COOKIE_HEADER } from '@/platform/cookie-header';

import { api, NO_PAGE_ORIGIN } from './api';
import { ApiError } from './api-error';
import { rememberSentToken, sentToken } from './sent-tokens';
import { SESSION_COOKIE } from './settings';

export interface HubConnection {
  /** The hub's origin, without a trailing slash. Empty until the kept sign-in has been restored. */
  hub: string;
  /** The shown account's session; null when nobody is signed in. */
  token: string | null;
}

export const store = createStore<HubConnection>(() => ({ hub: '', token: null }));

export const connection = () => store.getState();
export const setConnection = (next: HubConnection) => store.setState(next, true);
export const useConnection = () => useStore(store);

export const sessionHeader = (token: string) => `${SESSION_COOKIE}=${token}`;

/** The headers that carry a session outside the REST client: uploads, downloads and sockets. */
export const sessionHeaders = (token: string): Record<string, string> => ({ [COOKIE_HEADER]: sessionHeader(token) });

const isAt = (hub: string, url: string) => url.startsWith(`${hub}/`);

/** The request as it goes to the hub. A request to any other place carries no session. */
export async function toHub(request: Request, { hub, token }: HubConnection): Promise<Request> {
  const url = request.url.startsWith(NO_PAGE_ORIGIN) ? hub + request.url.slice(NO_PAGE_ORIGIN.length) : request.url;
  const headers = new Headers(request.headers);
  if (isAt(hub, url) && token !== null) {
    // Read in the same moment as the session: after a wait, another account may be shown.
    const account = shownAccount();
    headers.set(COOKIE_HEADER, sessionHeader(token));
    if (account !== null) headers.set(ACCOUNT_HEADER, account);
  }
  const bodiless = request.method === 'GET' || request.method === 'HEAD';
  const body = bodiless ? undefined : (await request.text()) || undefined;
  return new Request(url, {
    method: request.method,
    headers,
    body,
    signal: request.signal,
    // With "include" the platform's cookie store replaces a Cookie header of our own. Only signing in needs that store,
    // as there is no token yet.
    credentials: token === null ? 'include' : 'omit',
  });
}

let installed = false;

/** Points the REST client at the hub. Added after the client's own hooks, so its answers are checked before theirs. */
export function installHubMiddleware() {
  if (installed) return;
  installed = true;
  api.use({
    async onRequest({ request }) {
      const now = connection();
      const sent = await toHub(request, now);
      if (isAt(now.hub, sent.url)) rememberSentToken(sent, now.token);
      return sent;
    },
    onResponse({ request }) {
      const token = sentToken(request);
      if (token !== undefined && token !== connection().token) {
        throw new ApiError(0, 'elsewhere', 'The account changed while this was on its way.');
      }
    },
  });
}
