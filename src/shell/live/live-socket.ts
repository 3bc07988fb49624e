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
import { subscribeReturn } from '@/platform/app-in-front';
import { openSocket } from '@/platform/socket';
import { parseThreadUpdate } from '@/shell/notifications/session-watch';

import { readChanged } from './changed-records';
import { keysForEvent, parseLiveEvent } from './live-routing';
import { steadyEvents } from './steady-events';
import { steadyRefresh } from './steady-refresh';
import type { SocketHandlers } from './steady-socket';
import { steadySocket } from './steady-socket';

export const CLOSE_SESSION_ENDED = 4401;
export const CLOSE_COMPANY_CHANGED = 4409;

/** A proxy may swallow the handshake, and Android would wait for its answer without end. */
const HANDSHAKE_MS = 15_000;
/** A read that has waited for so long was probably lost with the connection. */
const LOST_AFTER_MS = 10_000;
/** A socket that says nothing for so long is dead if the hub must have news. At other times Android's pings find that out. */
const SILENCE_MS = 3000;
/** Whatever has spoken so lately is alive. An agent's work waits for up to half a second before the log has it. */
const LATELY_MS = 1000;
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
  /** By then the socket must have opened, or told its news. */
  let deadline: ReturnType<typeof setTimeout> | undefined;
  let catchingUp: ReturnType<typeof setTimeout> | undefined;
  let heardAt = 0;
  const askedAt = new WeakMap<Query, number>();

  function expect(ms: number, otherwise: () => void) {
    clearTimeout(deadline);
    deadline = setTimeout(otherwise, ms);
  }

  function open() {
    expect(HANDSHAKE_MS, () => socket.giveUp());
    return openSocket(liveAddress(hub, LIVE_PATH), sessionHeaders(token));
  }

  const live: SocketHandlers = {
    opened() {
      setHubLost(false);
      clearTimeout(deadline);
      clearTimeout(catchingUp);
      if (dropped) readAnew();
      else KEPT_CURRENT.forEach(refresh);
      dropped = false;
    },
    heard(data) {
      clearTimeout(deadline);
      heardAt = Date.now();
      receive(data);
    },
    lost({ code }) {
      clearTimeout(deadline);
      if (code === CLOSE_SESSION_ENDED || code === CLOSE_COMPANY_CHANGED) {
        end();
        if (code === CLOSE_SESSION_ENDED) handlers.onSignedOut();
        else handlers.onCompanyChanged();
        return false;
      }
      distrust();
      setHubLost(true);
      return true;
    },
  };

  function startAnew() {
    distrust();
    socket.startAnew();
    clearTimeout(catchingUp);
    catchingUp = setTimeout(readAnew, PATIENCE_MS);
  }

  function end() {
    stops.forEach((stop) => stop());
    clearTimeout(catchingUp);
    clearTimeout(deadline);
    socket.close();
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
    onNewsExpected(() => isHubLost() || Date.now() - heardAt < LATELY_MS || expect(SILENCE_MS, startAnew)),
    subscribeReturn((afterLong) => {
      if (afterLong || !socket.isThere()) startAnew();
      else void client.refetchQueries({ type: 'active', stale: true });
    }),
    // When the network changes, the old socket is of no use any more.
    onlineManager.subscribe((online) => online && startAnew()),
    // When the hub answers a read, a socket can probably be opened as well.
    client.getQueryCache().subscribe((event) => {
      if (event.type !== 'updated') return;
      if (event.action.type === 'fetch') askedAt.set(event.query, Date.now());
      if (event.action.type === 'success' && !event.action.manual) socket.hurry();
    }),
  ];

  // Until the first one has opened, too, nobody hears what changes.
  setHubLost(true);
  const socket = steadySocket(open, live);
  return () => {
    end();
    setHubLost(false);
  };
}
