import type { Href } from 'expo-router';
import { router } from 'expo-router';

import { noteOpening, openedBy, openScreens, shownPath } from '@/ui/components/keys/push-once';

const FROM_OUTSIDE = 'from outside';

/**
 * Opens a route for something outside the screens, above what the person has opened. What came in this way just before
 * closes: whoever follows one notification after another needs one Back.
 */
export function openPath(path: string) {
  if (path === shownPath()) return;
  if (openedBy() === FROM_OUTSIDE && openScreens().length > 1) router.dismiss();
  noteOpening(FROM_OUTSIDE);
  router.navigate(path as Href);
}
