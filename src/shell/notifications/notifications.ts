// Notices on this phone. While the app is in front, it raises those about sessions itself, as long as it hears of them.
import { isHubLost } from '@/core/hub/reads/lost-hub';
import { shownPlace } from '@/core/hub/shown-place';
import { quietly } from '@/lib/quietly';
import { appInFront } from '@/platform/app-in-front';
import { askPermission, createChannel, decideNotifications, raiseNotice } from '@/platform/notifications';

import { showsNow } from './notification-routes';
import { NOTIFY_EVENTS, notifyWanted } from './notify-choices';
import type { LocalNotice } from './session-watch';
import { sessionWatch } from './session-watch';

const CHANNEL = { id: 'sessions', name: 'Sessions' };

/** In front it tells something new only without a live socket. Whoever wants no notices there wants none of these either. */
const tells = (session?: string) =>
  !appInFront() || (isHubLost() && session !== sessionWatch.viewing && NOTIFY_EVENTS.some(notifyWanted));

// Set once for the whole run, whether somebody is signed in or not.
decideNotifications((notification) => showsNow(notification, tells));

export const askToNotify = () =>
  quietly('ask to notify', async () => {
    await createChannel(CHANNEL.id, CHANNEL.name);
    await askPermission();
  });

/** Tapping the notice opens the session, for the person and in the company that are shown now. */
export const notify = (threadId: string, { title, body }: LocalNotice) => {
  const place = shownPlace();
  const data = {
    kind: 'session',
    thread_id: threadId,
    ...(place && { person_id: place.person, company_id: place.company }),
  };
  return quietly('raise a notice', () => raiseNotice(CHANNEL.id, { name: threadId, title, body, data }));
};
