import { useQuery } from '@tanstack/react-query';

import { DEFAULT_PREFERENCES } from '@/core/hub/preferences/defaults';
import { preferencesQuery } from '@/core/hub/preferences/queries';
import type { Preferences, PreferenceSet } from '@/core/hub/preferences/records';
import { useWithSaves } from '@/core/hub/preferences/saves';

/** All that the person likes. It is the same object until something changes. */
export const usePreferences = (): Preferences =>
  useWithSaves(useQuery({ ...preferencesQuery, select: overDefaults }).data ?? DEFAULT_PREFERENCES);

const overDefaults = ({ preferences }: PreferenceSet): Preferences => ({ ...DEFAULT_PREFERENCES, ...preferences });
