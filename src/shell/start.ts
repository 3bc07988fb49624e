// What happens once when the app starts. The entry begins it, before the router and the first screen are there.
import type { QueryClient } from '@tanstack/react-query';
import { focusManager, onlineManager } from '@tanstack/react-query';
import * as SplashScreen from 'expo-splash-screen';

import { sendFarewells } from '@/core/hub/account/open-calls';
import { restoreSignIn } from '@/core/hub/account/restore-sign-in';
import { onUnheardFailure } from '@/core/hub/changes/unheard-failures';
import { onSessionEnded } from '@/core/hub/client/api';
import { installHubMiddleware } from '@/core/hub/client/connection';
import { createQueryClient } from '@/core/hub/query-client';
import { subscribeShownPlace } from '@/core/hub/shown-place';
import { inTime } from '@/lib/in-time';
import { subscribeAppInFront } from '@/platform/app-in-front';
import { subscribeOnline } from '@/platform/online';
import { followTimeZone } from '@/platform/time-zone';
import { toastFailure } from '@/ui/components/feedback/errors';
import { showToast } from '@/ui/components/feedback/toasts';
import { restoreColourChoice } from '@/ui/theme/colour-choice';
import { restoreTransparency } from '@/ui/theme/transparency';

import { restoreNotify } from './notifications/notify-choices';
import { sessionEnded } from './session-ended';

installHubMiddleware();
void SplashScreen.preventAutoHideAsync();
// In the background nothing is polled. When the app comes back, what has gone stale is read again.
focusManager.setEventListener(subscribeAppInFront);
onlineManager.setEventListener(subscribeOnline);
followTimeZone();
export const queryClient = createQueryClient();
onUnheardFailure(toastFailure);
onSessionEnded((token) => void sessionEnded(queryClient, token));
onlineManager.subscribe((online) => online && void sendFarewells());
// The hub can take a session to another company by itself.
subscribeShownPlace((now, before) => now.place && before.place && showToast('Switched company'));

const MOST_WAIT_MS = 500;

/** Reads what the first screen shows. The splash screen stays for it a moment longer, and the screen appears whole. */
export type FirstReads = (client: QueryClient) => Promise<void>;

let begun: Promise<unknown> | undefined;

/** Asks the hub as soon as it is known who is signed in. Ends then, and not with the answers. */
export async function begin(firstReads: FirstReads) {
  const signIn = restoreSignIn(queryClient);
  begun = Promise.all([
    signIn.then(() => inTime(firstReads(queryClient), MOST_WAIT_MS).catch(() => {})),
    restoreColourChoice(),
    restoreTransparency(),
    restoreNotify(),
  ]);
  await signIn;
}

/** Ends once everything that is kept on the phone has been read. */
export async function restoreAll(firstReads: FirstReads) {
  if (!begun) void begin(firstReads);
  await begun;
  begun = undefined;
}
