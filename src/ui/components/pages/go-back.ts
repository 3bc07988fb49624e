import type { Href } from 'expo-router';
import { router } from 'expo-router';

/** Goes back. If the screen was opened from outside, there is no way back, and it goes to the given place. */
export function goBackTo(path: Href) {
  if (router.canGoBack()) router.back();
  else router.replace(path);
}

export const goBack = () => goBackTo('/');
