import { useQuery } from '@tanstack/react-query';

import { preferencesQuery } from '@/core/hub/preferences/queries';
import type { Preferences, PreferenceSet } from '@/core/hub/preferences/records';
import type { ThemeDocument } from '@/ui/theme/theme-document';
import { useActiveDoc } from '@/ui/theme/web-page/page-palette';

import { DEFAULT_PREFERENCES } from './defaults';

/** All that the person likes. On a phone it is the same object until something changes. */
export function usePreferences(): Preferences {
  const { data = DEFAULT_PREFERENCES } = useQuery({ ...preferencesQuery, select: overDefaults });
  return withThemeSizes(data, useActiveDoc());
}

const overDefaults = ({ preferences }: PreferenceSet): Preferences => ({ ...DEFAULT_PREFERENCES, ...preferences });

/** The text sizes of a web page's theme come before the person's own. */
export function withThemeSizes(preferences: Preferences, doc: ThemeDocument | null): Preferences {
  if (!doc) return preferences;
  const {
    font_ui = preferences.font_ui,
    font_code = preferences.font_code,
    font_terminal = preferences.font_terminal,
  } = doc;
  return { ...preferences, font_ui, font_code, font_terminal };
}
