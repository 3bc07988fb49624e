import { useQueryClient } from '@tanstack/react-query';
import { useRef } from 'react';

import { preferencesQuery } from '@/core/hub/preferences/queries';
import type { Preferences } from '@/core/hub/preferences/records';
import { useSavePreferences } from '@/data/preferences/changes';
import type { ChosenTheme } from '@/ui/theme/colour-choice';
import { colourChoice, setColourChoice } from '@/ui/theme/colour-choice';

type Colours = Parameters<typeof setColourChoice>[0];

/**
 * Colours change on the phone at once, and are saved for the person's other clients. When the hub refuses, `ColourSync`
 * brings back those of the cached preferences. Where they name none, that is done here.
 */
export function usePickColours() {
  const client = useQueryClient();
  const synced = () => client.getQueryData(preferencesQuery.queryKey)?.preferences.palette !== undefined;
  /** The colours before the first pick that the hub has not taken yet. */
  const before = useRef<Colours>(null);
  const save = useSavePreferences(() => {
    if (before.current && !synced()) setColourChoice(before.current);
  });

  function pick(colours: Colours, changes: Partial<Preferences>) {
    const { palette, accent, theme } = colourChoice();
    if (!before.current) before.current = { palette, accent, theme };
    setColourChoice(colours);
    function taken() {
      before.current = null;
      // An earlier pick may have failed meanwhile, and taken this one back with it.
      if (!synced()) setColourChoice(colours);
    }
    // The mutation tells its own failure.
    save.mutateAsync(changes).then(taken, () => {});
  }

  return {
    pickPalette: (palette: string) =>
      pick({ palette, theme: null }, { palette, ...(colourChoice().theme && { theme: '' }) }),
    pickTheme: (theme: ChosenTheme) => pick({ theme }, { theme: theme.id }),
    pickAccent: (accent: string) => pick({ accent }, { palette_accent: accent }),
  };
}
