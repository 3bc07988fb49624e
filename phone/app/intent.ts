// By what Android starts an app or brings it to the front: a link, a notification that was tapped, or nothing.
import { randomUUID } from 'node:crypto';

export interface Intent {
  url?: string;
  /** In the form in which the app reads it. */
  tapped?: object;
}

/** A notification that Firebase has shown, with the data that the hub gave it. */
export const tappedPush = (data: Record<string, string>): Intent => ({
  tapped: {
    actionIdentifier: 'expo.modules.notifications.actions.DEFAULT',
    notification: {
      date: Date.now(),
      request: { identifier: randomUUID(), trigger: { type: 'push', channelId: null }, content: { title: null, data } },
    },
  },
});
