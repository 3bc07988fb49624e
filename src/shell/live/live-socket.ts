// The one connection on which the hub tells what changed.
import type { Query, QueryClient } from '@tanstack/react-query';
import { onlineManager } from '@tanstack/react-query';

import { connection, sessionHeaders } from '@/core/hub/client/connection';
import { LIVE_PATH } from '@/core/hub/client/settings';
import { queryKeys } from '@/core/hub/query-keys';
import { isHubLost, onNewsExpected, setHubLost } from '@/core/hub/reads/lost-hub';
import { markMissedWords, parseThreadEvent } from '@/core/hub/threads/live-events';
import { threadKeys } from '@/core/hub/threads/queries';
import { applyTypingEvent } from '@/data/chat/typing';
import { applyDesignEvent, parseDesignEvent } from '@/data/designs/live-events';
import { isNoticeChanged, noticeKeys } from '@/data/notices/queries';
import { appInFront, subscribeReturn } from '@/platform/app-in-front';
import { openSocket } from '@/platform/socket';
import { parseThreadUpdate } from '@/shell/notifications/session-watch';

import { readChanged } from './changed-records';
import { keysForEvent, parseLiveEvent } from './live-routing';
import { steadyEvents } from './steady-events';
import { steadyRefresh } from './steady-refresh';

export const CLOSE_SESSION_ENDED = 4401;
export const CLOSE_COMPANY_CHANGED = 4409;

const FIRST_DELAY_MS = 1000;
const LONGEST_DELAY_MS = 30_000;
/** A socket that closes sooner was let in by something without a hub behind it. The next try then waits longer. */
const STEADY_AFTER_MS = 5000;
/** A proxy may swallow the handshake, and Android would wait for its answer without end. */
const HANDSHAKE_MS = 15_000;
/** A read that has waited for so long was probably lost with the connection. */
const LOST_AFTER_MS = 10_000;
/** A socket may die without a word. After a silence of this length another one takes its place. */
const SILENCE_MS = 120_000;
/** The same while the hub must have news, or an answer to a goodbye. */
const SHORT_SILENCE_MS = 3000;
/** With these codes a socket ends that the phone has closed, and the hub has agreed. Otherwise the connection was gone. */
const GOODBYES = [1000, 1005];
/** Whoever comes back waits no longer than this for the news, even if there is no socket yet. */
const PATIENCE_MS = 1000;

/**
 * What only live messages keep current. While the first socket opens, they reach nobody: a conversation could lack a
 * message for good, and a log the end of a turn, for which queued messages wait.
 */
const KEPT_CURRENT = [
  threadKeys.threads,
  threadKeys.logs,
  queryKeys.allMessages,
  queryKeys.channels,
  queryKeys.inbox,
  ['comments'],
  noticeKeys.all,
];

export const liveAddress = (hub: string, path: string) => hub.replace(/^http/, 'ws') + path;

/** How long to wait for the next try, after this many. */
export const backoffDelay = (tries: number) => Math.min(FIRST_DELAY_MS * 2 ** tries, LONGEST_DELAY_MS);

export interface LiveHandlers {
  onThreadState(id: string, state: string): void;
  /** The session is over, and with it the connection. */
  onSignedOut(): void;
  /** The hub took the session to another company. The connection is over. */
  onCompanyChanged(): void;
}

/**
 * Stays connected for one session and keeps the cache up to date. Gives the function that ends this. `dropped` says
 * that the cache has been without a connection before; it is read again once there is one.
 */
export function connectLive(
  client: QueryClient,
  hub: string,
  token: string,
  handlers: LiveHandlers,
  dropped = false,
): () => void {
  const refresh = steadyRefresh(client);
  const applyEvent = steadyEvents(client);
  /** None while the next try is waited for. What one that was given up still does counts no more. */
  let socket: WebSocket | undefined;
  /**
   * It has said nothing for long, and is closed once another one is open. If the hub answers that, it was alive, and nothing
   * is missing.
   */
  let silent: WebSocket | undefined;
  let openedAt = Infinity;
  /** It opens the next socket: after a pause, or in place of one that does not open or has fallen silent. */
  let timer: ReturnType<typeof setTimeout> | undefined;
  let tries = 0;
  /** An answered read has shortened the wait since the last steady socket. Where no socket can last, it must not do so again. */
  let hurried = false;
  let catchingUp: ReturnType<typeof setTimeout> | undefined;
  const askedAt = new WeakMap<Query, number>();

  function wait(ms: number, then: () => void) {
    clearTimeout(timer);
    timer = setTimeout(then, ms);
  }

  function open() {
    const opening = openSocket(liveAddress(hub, LIVE_PATH), sessionHeaders(token));
    socket = opening;
    wait(HANDSHAKE_MS, tryAgain);
    opening.onopen = () => {
      // Android cannot close a socket that is still connecting. It opens later, and must be closed then.
      if (opening === silent) leaveSilent();
      if (opening !== socket) return opening.close();
      openedAt = Date.now();
      setHubLost(false);
      awaitNews();
      clearTimeout(catchingUp);
      if (silent) {
        silent.close();
        catchingUp = setTimeout(readAnew, SHORT_SILENCE_MS);
        // Posts in doubt are asked for when the hub has answered a read, and there may be no other for long.
        void client.refetchQueries({ queryKey: queryKeys.me, exact: true, type: 'active' });
      } else if (dropped) readAnew();
      else KEPT_CURRENT.forEach(refresh);
      dropped = false;
    };
    opening.onmessage = ({ data }) => {
      // The new one may have told the same, or not.
      if (opening === silent) leaveSilent();
      if (opening !== socket) return;
      awaitNews();
      receive(data);
    };
    opening.onclose = ({ code }) => {
      if (opening === silent) {
        if (GOODBYES.includes(code)) clearTimeout(catchingUp);
        leaveSilent();
      }
      if (opening !== socket) return;
      if (code !== CLOSE_SESSION_ENDED && code !== CLOSE_COMPANY_CHANGED) return tryAgain();
      end();
      return code === CLOSE_SESSION_ENDED ? handlers.onSignedOut() : handlers.onCompanyChanged();
    };
  }

  /** Whatever it still does, it does not show any more that nothing is missing. */
  function leaveSilent() {
    silent?.close();
    silent = undefined;
  }

  function close() {
    clearTimeout(timer);
    leaveSilent();
    if (Date.now() - openedAt >= STEADY_AFTER_MS) {
      tries = 0;
      hurried = false;
    }
    openedAt = Infinity;
    socket?.close();
    socket = undefined;
  }

  function tryAgain() {
    close();
    distrust();
    setHubLost(true);
    wait(backoffDelay(tries), open);
    tries += 1;
  }

  function awaitNews(longest = SILENCE_MS) {
    wait(longest, () => {
      if (!appInFront()) return awaitNews();
      if (longest === SHORT_SILENCE_MS) KEPT_CURRENT.forEach(refresh);
      leaveSilent();
      silent = socket;
      dropped = true;
      open();
    });
  }

  function startAnew() {
    close();
    distrust();
    tries = 0;
    open();
    clearTimeout(catchingUp);
    catchingUp = setTimeout(readAnew, PATIENCE_MS);
  }

  function end() {
    stops.forEach((stop) => stop());
    clearTimeout(catchingUp);
    close();
  }

  /** Nobody tells the phone what changes now. So whatever a screen opens with is read anew. */
  function distrust() {
    dropped = true;
    void client.invalidateQueries({ refetchType: 'none' });
  }

  function readAnew() {
    markMissedWords(client);
    for (const query of client.getQueryCache().findAll({ fetchStatus: 'fetching' })) {
      if (Date.now() - (askedAt.get(query) ?? 0) < LOST_AFTER_MS) continue;
      void query.cancel({ silent: true });
      query.fetch().catch(() => {});
    }
    // What is on its way may lack what has changed before the socket was open. It is asked for once more after its answer.
    refresh([]);
  }

  function receive(frame: unknown) {
    const shown = connection().token;
    if (shown !== null && shown !== token) return;

    if (isNoticeChanged(frame)) return refresh(noticeKeys.all);

    const threadEvent = parseThreadEvent(frame);
    if (threadEvent) return applyEvent(threadEvent);

    const designEvent = parseDesignEvent(frame);
    if (designEvent) return applyDesignEvent(client, designEvent);

    const update = parseThreadUpdate(frame);
    if (update) handlers.onThreadState(update.id, update.state);

    const message = parseLiveEvent(frame);
    if (!message) return;
    applyTypingEvent(client, message);
    keysForEvent(message).forEach(refresh);
    void readChanged(client, message).then((stale) => stale.forEach(refresh));
  }

  const stops = [
    onNewsExpected(() => isHubLost() || awaitNews(SHORT_SILENCE_MS)),
    subscribeReturn((afterLong) => {
      if (afterLong || !socket) startAnew();
      else void client.refetchQueries({ type: 'active', stale: true });
    }),
    // When the network changes, the old socket is of no use any more.
    onlineManager.subscribe((online) => online && startAnew()),
    // When the hub answers a read, a socket can probably be opened as well.
    client.getQueryCache().subscribe((event) => {
      if (event.type !== 'updated') return;
      if (event.action.type === 'fetch') askedAt.set(event.query, Date.now());
      const answered = event.action.type === 'success' && !event.action.manual;
      if (!answered || hurried || tries < 2 || socket) return;
      hurried = true;
      tries = 1;
      wait(FIRST_DELAY_MS, open);
    }),
  ];

  // Until the first one has opened, too, nobody hears what changes.
  setHubLost(true);
  open();
  return () => {
    end();
    setHubLost(false);
  };
}
