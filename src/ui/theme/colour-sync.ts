import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';

import { preferencesQuery, themesQuery } from '@/core/hub/preferences/queries';

import { cleanDoc } from './clean-doc';
import { setColourChoice } from './colour-choice';
import { setTransparencyPreference } from './transparency';

/**
 * Brings the colours that the person chose on any client to this phone. Light or dark stays the phone's own choice.
 * Draws nothing.
 */
export function ColourSync() {
  const preferences = useQuery(preferencesQuery).data?.preferences;
  const { palette, palette_accent: accent = '', theme: id = '', transparency } = preferences ?? {};
  const { data, isError } = useQuery({ ...themesQuery, enabled: id !== '' });
  const themes = data?.themes;

  useEffect(() => {
    if (transparency !== undefined) setTransparencyPreference(transparency);
  }, [transparency]);

  useEffect(() => {
    if (palette === undefined) return;
    // Until the list is there, the theme kept on the phone stays.
    const awaitsThemes = id !== '' && !themes && !isError;
    const doc = cleanDoc(themes?.find((theme) => theme.id === id)?.doc);
    setColourChoice({ palette, accent, ...(!awaitsThemes && { theme: doc && { id, doc } }) });
  }, [palette, accent, id, themes, isError]);

  return null;
}
