// Notices on this phone. While the app is in front it raises those about sessions itself.
import { AppState } from 'react-native';

import { quietly } from '@/lib/quietly';
import { askPermission, createChannel, decideNotifications, raiseNotice } from '@/platform/notifications';

import { showsNow } from './notification-routes';
import type { LocalNotice } from './session-watch';

const CHANNEL = { id: 'sessions', name: 'Sessions' };

export const appIsActive = () => AppState.currentState === 'active';

// For the whole run, signed in or not.
decideNotifications((notification) => showsNow(notification, appIsActive()));

export const askToNotify = () =>
  quietly(async () => {
    await createChannel(CHANNEL.id, CHANNEL.name);
    await askPermission();
  });

/** Tapping the notice opens the session. */
export const notify = (threadId: string, { title, body }: LocalNotice) =>
  quietly(() => raiseNotice(CHANNEL.id, { title, body, data: { kind: 'session', thread_id: threadId } }));
