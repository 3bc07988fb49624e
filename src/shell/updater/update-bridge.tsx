import { useEffect } from 'react';

import { startUpdateChecks } from './updater';

/** Looks for updates for as long as somebody is signed in. Draws nothing. */
export function UpdateBridge() {
  useEffect(startUpdateChecks, []);
  return null;
}
