import { reloadAppAsync } from 'expo';
import { Keyboard, Linking } from 'react-native';

import { subscribeAppInFront } from './app-in-front';
import { onNotificationTapped } from './notifications';
import { isPicking } from './pick-files';

const zoneNow = () => new Intl.DateTimeFormat().resolvedOptions().timeZone;

/** What brings the person back can reach the app a little later than they do. */
const LATE_MS = 500;

/**
 * Begins anew when the phone is in another time zone than at the start, as after a flight: the engine and the formats that
 * are made once would go on in the old one. That waits for a return without a notification, a link or a picked file, which
 * would be lost, and without the keyboard: the last letters are in no file yet.
 */
export function followTimeZone() {
  const began = zoneNow();
  let bringsSomething = false;
  let restart: ReturnType<typeof setTimeout> | undefined;
  const bring = () => void (bringsSomething = true);
  const beginAnew = () => !bringsSomething && !Keyboard.isVisible() && void reloadAppAsync();
  Linking.addEventListener('url', bring);
  onNotificationTapped(bring);
  subscribeAppInFront((inFront) => {
    clearTimeout(restart);
    if (!inFront) bringsSomething = isPicking();
    else if (zoneNow() !== began) restart = setTimeout(beginAnew, LATE_MS);
  });
}
