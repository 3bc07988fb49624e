import type { Href } from 'expo-router';
import { router } from 'expo-router';

/** Back, or to the given place when the screen was opened from outside and there is no way back. */
export function goBackTo(path: Href) {
  if (router.canGoBack()) router.back();
  else router.replace(path);
}

export const goBack = () => goBackTo('/');
