import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';

import { preferencesQuery } from '@/core/hub/preferences/queries';
import type { Preferences } from '@/core/hub/preferences/records';
import { useSavePreferences } from '@/data/preferences/changes';
import type { ChosenTheme } from '@/ui/theme/colour-choice';
import { colourChoice, setColourChoice } from '@/ui/theme/colour-choice';

/**
 * Colours change on the phone at once, and are saved for the person's other clients. When the hub refuses, `ColourSync`
 * brings back those of the preferences. While these are not known, the colours from before the screen opened come back.
 */
export function usePickColours() {
  const client = useQueryClient();
  const [{ palette, accent, theme }] = useState(colourChoice);
  const { mutate: save } = useSavePreferences(() => {
    if (!client.getQueryData(preferencesQuery.queryKey)) setColourChoice({ palette, accent, theme });
  });

  function pick(colours: Parameters<typeof setColourChoice>[0], changes: Partial<Preferences>) {
    setColourChoice(colours);
    save(changes);
  }

  return {
    // Another phone may have put a theme over the palette.
    pickPalette: (id: string) => pick({ palette: id, theme: null }, { palette: id, theme: '' }),
    pickTheme: (chosen: ChosenTheme) => pick({ theme: chosen }, { theme: chosen.id }),
    pickAccent: (colour: string) => pick({ accent: colour }, { palette_accent: colour }),
  };
}
