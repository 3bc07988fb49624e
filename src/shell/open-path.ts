import type { Href } from 'expo-router';
import { router } from 'expo-router';

import { openScreens, shownPath } from '@/ui/components/push-once';

let last = '';

/**
 * Opens a route for something outside the screens, above what the person has opened. What came in this way just before
 * closes: whoever follows one notification after another needs one Back.
 */
export function openPath(path: string) {
  if (path === shownPath()) return;
  if (last === shownPath() && openScreens().length > 1) router.dismiss();
  last = path;
  router.navigate(path as Href);
}
