import type { Href } from 'expo-router';
import { router } from 'expo-router';

import { openScreens } from '@/ui/components/push-once';

import { MODAL_SCREENS } from './screens';
import { TAB_ORDER } from './tabs/tab-key';

/**
 * Opens a route for something outside the screens, above the screen that is there. If that route is in front already,
 * nothing happens. A tab exists only once, so the app goes back to it, unless that would close a form in which somebody
 * writes.
 */
export function openPath(path: string) {
  const screens = openScreens();
  const aboveTabs = screens.slice(screens.lastIndexOf('(tabs)') + 1);
  const leadsToTab = TAB_ORDER.some((tab) => path === `/${tab}`);
  if (leadsToTab && !aboveTabs.some((screen) => MODAL_SCREENS.includes(screen))) router.dismissTo(path as Href);
  else router.navigate(path as Href);
}
