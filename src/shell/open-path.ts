import type { Href } from 'expo-router';
import { router } from 'expo-router';

import { openScreens, shownPath } from '@/ui/components/push-once';

import { MODAL_SCREENS } from './screens';

/**
 * Opens a route for something outside the screens. It comes above the tabs, or above the form in which somebody may be
 * writing, and what was open there closes: whoever follows one notification after another needs one Back.
 */
export function openPath(path: string) {
  if (path === shownPath()) return;
  const screens = openScreens();
  const ground = screens.findLastIndex((screen) => screen === '(tabs)' || MODAL_SCREENS.includes(screen));
  const above = screens.length - 1 - ground;
  if (ground >= 0 && above > 0) router.dismiss(above);
  router.navigate(path as Href);
}
