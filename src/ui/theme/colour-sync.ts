import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';

import { preferencesQuery, themesQuery } from '@/core/hub/preferences/queries';
import { useWithSaves } from '@/core/hub/preferences/saves';

import { cleanDoc } from './clean-doc';
import { setColourChoice } from './colour-choice';
import { DEFAULT_PALETTE } from './palettes';
import { setTransparencyPreference } from './transparency';

/**
 * Brings the colours that the person chose on any client to this phone. Whoever never chose gets the app's own, not those of
 * the last person here. Light or dark stays the phone's choice. Draws nothing.
 */
export function ColourSync() {
  const preferences = useQuery(preferencesQuery).data?.preferences;
  const known = preferences !== undefined;
  const {
    palette = DEFAULT_PALETTE,
    palette_accent: accent = '',
    theme: id = '',
    transparency = 'system',
  } = useWithSaves(preferences ?? {});
  const { data, isError } = useQuery({ ...themesQuery, enabled: id !== '' });
  const themes = data?.themes;

  useEffect(() => {
    if (known) setTransparencyPreference(transparency);
  }, [known, transparency]);

  useEffect(() => {
    if (!known) return;
    // Until the list of themes has come, the theme that is kept on the phone stays.
    const awaitsThemes = id !== '' && !themes && !isError;
    const doc = cleanDoc(themes?.find((theme) => theme.id === id)?.doc);
    setColourChoice({ palette, accent, ...(!awaitsThemes && { theme: doc && { id, doc } }) });
  }, [known, palette, accent, id, themes, isError]);

  return null;
}
