import { useRoute } from 'expo-router';

/**
 * The parameters of this screen's route: those of its path, then those that may be missing. `useLocalSearchParams`
 * would decode them a second time, so that "a%20b.md" would open another file.
 */
export function useRouteParams<InPath extends string = never, Optional extends string = never>() {
  const texts = Object.entries(useRoute().params ?? {})
    .map(([name, value]) => [name, Array.isArray(value) ? value[0] : value])
    .filter(([, value]) => typeof value === 'string' || typeof value === 'number')
    .map(([name, value]) => [name, String(value)]);
  return Object.fromEntries(texts) as Record<InPath, string> & Partial<Record<Optional, string>>;
}
