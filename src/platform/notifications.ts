// The phone's notifications: pushes that arrive, and notices that the app raises itself.
import * as Notifications from 'expo-notifications';

import { report } from './report';

export interface RaisedNotice {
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

/** Asks the person, unless they have decided already. */
export async function askPermission() {
  const { granted, canAskAgain } = await Notifications.getPermissionsAsync();
  if (!granted && canAskAgain) await Notifications.requestPermissionsAsync();
}

/** Shows a notice at once. Without a channel of its own it would come on the system's default one. */
export const raiseNotice = (channelId: string, content: RaisedNotice): Promise<unknown> =>
  Notifications.scheduleNotificationAsync({ content, trigger: { channelId } });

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
