// The phone's notifications: pushes that arrive, and notices that the app raises itself.
import * as Notifications from 'expo-notifications';

import { report } from './report';
import { readSecret, writeSecret } from './secure-store';

export interface RaisedNotice {
  /** Takes the place of an earlier notice of this name. */
  name: string;
  title: string;
  body: string;
  data: Record<string, string>;
}

/** `shows` decides for each notification that arrives while the app runs. */
export function decideNotifications(shows: (notification: unknown) => boolean) {
  Notifications.setNotificationHandler({
    handleNotification: async (notification) => {
      const shown = shows(notification);
      return { shouldShowBanner: shown, shouldShowList: shown, shouldPlaySound: shown, shouldSetBadge: false };
    },
  });
}

export const createChannel = (id: string, name: string): Promise<unknown> =>
  Notifications.setNotificationChannelAsync(id, { name, importance: Notifications.AndroidImportance.HIGH });

const TIMES_ASKED_KEY = 'orvane.askedToNotify';

/**
 * Asks the person, twice at most. Android would ask whoever puts the question away with Back at each start, while Expo's
 * `canAskAgain` takes the first Back for a final refusal.
 */
export async function askPermission() {
  const { granted } = await Notifications.getPermissionsAsync();
  const timesAsked = Number(await readSecret(TIMES_ASKED_KEY));
  if (granted || timesAsked >= 2) return;
  await writeSecret(TIMES_ASKED_KEY, String(timesAsked + 1));
  await Notifications.requestPermissionsAsync();
}

/** Shows a notice at once. Without a channel of its own it would come on the system's default one. */
export const raiseNotice = (channelId: string, { name, ...content }: RaisedNotice): Promise<unknown> =>
  Notifications.scheduleNotificationAsync({ identifier: name, content, trigger: { channelId } });

/**
 * Takes notifications out of the phone's list. Android leaves them there, and shows no new ones once an app has some
 * dozens.
 */
export async function takeAwayNotices(isOver: (notification: unknown) => boolean) {
  const over = (await Notifications.getPresentedNotificationsAsync()).filter(isOver);
  await Promise.all(over.map(({ request }) => Notifications.dismissNotificationAsync(request.identifier)));
}

/**
 * Calls the listener with each notification that the person taps, beginning with the last one: that tap may have
 * started the app.
 */
export function onNotificationTapped(listener: (response: unknown) => void) {
  const subscription = Notifications.addNotificationResponseReceivedListener(listener);
  listener(lastTapped());
  return () => subscription.remove();
}

function lastTapped(): unknown {
  try {
    return Notifications.getLastNotificationResponse();
  } catch (error) {
    report(error, 'read the tapped notification');
    return null;
  }
}
