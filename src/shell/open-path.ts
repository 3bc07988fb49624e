import type { Href } from 'expo-router';
import { router } from 'expo-router';

/**
 * Opens a route from outside the screens, above the one that is there. That may be a half-written form, whose words live
 * in it alone: Back leads to it. Where the route is in front already, nothing happens.
 */
export const openPath = (path: string) => router.navigate(path as Href);
