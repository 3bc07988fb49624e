// The preferences as the platform's web page applies them. The phone follows its own through `ColourSync`.
import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';

import { setChangedBindings } from '@/core/hub/preferences/manage/changed-keys';
import { preferencesQuery, themesQuery } from '@/core/hub/preferences/queries';
import type { Preferences } from '@/core/hub/preferences/records';
import { usePreferences } from '@/data/preferences/queries';
import { withThemeSizes } from '@/data/preferences/web-page/theme-sizes';
import { cleanChoice } from '@/ui/theme/colour-choice';
import { activeDoc, setPalette, useActiveDoc } from '@/ui/theme/web-page/page-palette';
import { setTransparencyChoice } from '@/ui/theme/web-page/page-transparency';

export const CHAT_WIDTHS = { narrow: '40rem', normal: '48rem', wide: '64rem', full: 'none' } as const;

/**
 * At this size the root's own font size is cleared; other sizes become a percentage of it, so 21
 * gives 150%.
 */
const USUAL_FONT = 14;

export function applyPreferences(given: Preferences, root = document.documentElement) {
  const preferences = withThemeSizes(given, activeDoc());
  const { font_ui, font_code, chat_width, word_wrap } = preferences;
  root.style.fontSize = font_ui === USUAL_FONT ? '' : `${(font_ui / USUAL_FONT) * 100}%`;
  root.style.setProperty('--pref-code-size', `${font_code}px`);
  root.style.setProperty('--thread-content-width', CHAT_WIDTHS[chat_width]);
  root.dataset.wrap = word_wrap ? 'on' : 'off';
  setTransparencyChoice(preferences.transparency);
  // A custom theme is left to the second effect of `usePreferencesSync`, which waits for the list
  // of themes.
  if (preferences.theme === '') setPalette(preferences.palette, preferences.palette_accent);
}

export function usePreferencesSync() {
  const { data: answer } = useQuery(preferencesQuery);
  const preferences = usePreferences();
  const { data: list, isError } = useQuery({ ...themesQuery, enabled: preferences.theme !== '' });
  const doc = useActiveDoc();

  useEffect(() => {
    // `usePreferences` gives defaults before the hub has answered, so the answer itself is tested
    // here; otherwise the defaults would be applied first.
    if (!answer) return;
    setChangedBindings(answer.keybindings);
    // `applyPreferences` reads the active theme's sizes by itself, which is why `doc` is a
    // dependency although this effect never uses it.
    applyPreferences(preferences);
  }, [answer, preferences, doc]);

  useEffect(() => {
    // If the list fails to load, the effect still goes on: `theme` is then undefined, and the
    // palette and accent are set without it.
    if (preferences.theme === '' || !(list || isError)) return;
    const theme = list?.themes.find(({ id }) => id === preferences.theme);
    setPalette(preferences.palette, preferences.palette_accent, cleanChoice({ theme }).theme);
  }, [preferences, list, isError]);
}
