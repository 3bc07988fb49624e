import { reloadAppAsync } from 'expo';

import { subscribeAppInFront } from './app-in-front';

const zoneNow = () => new Intl.DateTimeFormat().resolvedOptions().timeZone;

/**
 * Begins anew when the phone is in another time zone than at the start, as after a flight: the engine and the formats that
 * are made once would go on in the old one.
 */
export function followTimeZone() {
  const began = zoneNow();
  subscribeAppInFront((inFront) => inFront && zoneNow() !== began && void reloadAppAsync());
}
