import type { QueryClient } from '@tanstack/react-query';
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';

import { noteShown } from '@/core/hub/account/accounts';
import { followPushToken, registerPush } from '@/core/hub/account/push-devices';
import { useConnection } from '@/core/hub/client/connection';
import { meQuery } from '@/core/hub/people/queries';
import { queryKeys } from '@/core/hub/query-keys';
import { threadsQuery } from '@/core/hub/threads/queries';
import { inTime } from '@/lib/in-time';
import { appInFront } from '@/platform/app-in-front';
import { onNotificationTapped } from '@/platform/notifications';
import { Opener } from '@/shell/notifications/notification-routes';
import { askToNotify, notify } from '@/shell/notifications/notifications';
import { notifyWanted } from '@/shell/notifications/notify-choices';
import { openNotification } from '@/shell/notifications/open-notification';
import { eventOfNotice, sessionWatch } from '@/shell/notifications/session-watch';
import { sessionEnded } from '@/shell/session-ended';
import { TEST_BUILD } from '@/shell/test-build';

import { connectLive } from './live-socket';

/** The pause between a connection that the hub has ended and the next one. */
const RECONNECT_AFTER_MS = 1000;

/** It stays the same for all sign-ins, so that a notification which started the app is opened only once. */
const opener = new Opener();

/**
 * Ties the signed-in app to the hub's live socket. Call it before the first screen is drawn: what is read once the socket
 * is open need not be read again.
 */
export function useLiveSocket(client: QueryClient) {
  const { hub, token } = useConnection();
  useEffect(() => (token === null ? undefined : followHub(client, hub, token)), [client, hub, token]);
}

/** Ties the signed-in app to the phone's notifications. Draws nothing. */
export function LiveBridge() {
  const client = useQueryClient();
  const shown = useConnection();
  const { token } = shown;
  const { data: threads } = useQuery(threadsQuery());
  const { data: me } = useQuery(meQuery);
  const userId = me?.user.id;

  useEffect(() => {
    if (threads) sessionWatch.learn(threads);
  }, [threads]);

  useEffect(() => {
    if (me) void noteShown(me, shown);
  }, [me, shown]);

  useEffect(() => {
    if (token === null || userId === undefined) return undefined;
    if (!TEST_BUILD) void askToNotify().then(() => registerPush());
    return followPushToken();
  }, [token, userId]);

  useEffect(
    () =>
      onNotificationTapped((response) => {
        const data = opener.tapped(response);
        if (data) void openNotification(client, data);
      }),
    [client],
  );

  return null;
}

/** Stays connected for as long as the session lasts, through changes of company. */
function followHub(client: QueryClient, hub: string, token: string) {
  const handlers = {
    onThreadState: noticeSession,
    onSignedOut: () => void goOn(sessionEnded(client, token)),
    // All else is read with the next connection.
    onCompanyChanged: () => void goOn(inTime(client.invalidateQueries({ queryKey: queryKeys.me }))),
  };
  let ended = false;
  let disconnect = connectLive(client, hub, token, handlers);

  async function goOn(first: Promise<void>) {
    const pause = new Promise((resolve) => setTimeout(resolve, RECONNECT_AFTER_MS));
    await Promise.allSettled([first, pause]);
    if (!ended) disconnect = connectLive(client, hub, token, handlers, true);
  }

  return () => {
    ended = true;
    disconnect();
  };
}

function noticeSession(id: string, state: string) {
  const notice = sessionWatch.changed(id, state);
  if (notice && appInFront() && notifyWanted(eventOfNotice(notice.body))) void notify(id, notice);
}
