// The colours that everything on the screen is drawn in. Every text, icon and control asks for them, so they are
// worked out once for each change and shared.
import { useSyncExternalStore } from 'react';
import { Appearance } from 'react-native';
import { createStore } from 'zustand';

import type { ColourTokens } from './color-tokens';
import type { ColourChoice } from './colour-choice';
import { colourChoice, subscribeColourChoice } from './colour-choice';
import { opaque, tinted } from './native-color';
import type { Mode } from './palette-types';
import type { PaperTokens } from './paper-tokens';
import { paperFor } from './paper-tokens';
import { paletteFor } from './screen-colours';
import { reduceTransparencyNow, watchTransparency } from './transparency';

export interface CurrentTheme {
  name: Mode;
  c: ColourTokens;
  p: PaperTokens;
  choice: ColourChoice;
  /** Surfaces are opaque, as always on a phone. This has nothing to do with motion: see `useReduceMotion`. */
  reduced: true;
}

function modeOf({ mode }: ColourChoice): Mode {
  if (mode !== 'system') return mode;
  return Appearance.getColorScheme() === 'light' ? 'light' : 'dark';
}

function currentTheme(): CurrentTheme {
  const choice = colourChoice();
  const name = modeOf(choice);
  const colours = paletteFor(choice.palette, name, choice.accent, choice.theme?.doc);
  const c = reduceTransparencyNow() ? solidPalette(colours) : paperPalette(colours);
  return { name, c, p: paperFor(c, name), choice, reduced: true };
}

export const paperPalette = (c: ColourTokens): ColourTokens => ({
  ...c,
  'pane-solid': opaque(c['pane-solid']),
  'sheet-solid': opaque(c['sheet-solid']),
  'popover-solid': opaque(c['popover-solid']),
  'flyout-solid': opaque(c['flyout-solid']),
});

/** Hides more of the screen behind a sheet. */
export const solidPalette = (c: ColourTokens) => ({ ...paperPalette(c), scrim: tinted(c.scrim, 0.62) });

const store = createStore<CurrentTheme>(currentTheme);
// This is not `useStore`, whose further hooks would cost time in every text of every row.
export const useTheme = () => useSyncExternalStore(store.subscribe, store.getState);

const refresh = () => store.setState(currentTheme(), true);
subscribeColourChoice(refresh);
watchTransparency(refresh);
// A new theme draws the whole app again. So nothing is done when a phone turns dark and the person has chosen light or
// dark themselves.
Appearance.addChangeListener(() => {
  if (modeOf(colourChoice()) !== store.getState().name) refresh();
});
