import type { Href } from 'expo-router';
import { router } from 'expo-router';
import { store } from 'expo-router/build/global-state/router-store';

import { MODAL_SCREENS } from './screens';

/** Opens a route from outside the screens. Modal screens that are open would cover it: they go first. */
export function openPath(path: string, mode: 'push' | 'navigate' = 'push') {
  const modals = openModals();
  if (modals > 0) router.dismiss(modals);
  router[mode](path as Href);
}

/** How many lie on top of the app's stack. */
function openModals() {
  const screens = store.state?.routes.at(-1)?.state?.routes ?? [];
  return screens.length - 1 - screens.findLastIndex(({ name }) => !MODAL_SCREENS.includes(name));
}
