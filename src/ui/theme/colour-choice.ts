// How the person wants the app to look. Kept on the phone, so that the first frame has the right colours.
import { createStore, useStore } from 'zustand';

import type { Mode, PaletteId } from './palette-types';
import type { ThemeDocument } from './theme-document';

export interface ColourChoice {
  palette: PaletteId;
  /** A hex colour; empty for the palette's own accent. */
  accent: string;
  mode: ModeChoice;
  /** A custom theme takes the place of palette and accent. */
  theme: ChosenTheme | null;
}

export type ModeChoice = 'system' | Mode;

export interface ChosenTheme {
  /** The hub's id. */
  id: string;
  doc: ThemeDocument;
}

const DEFAULT_CHOICE: ColourChoice = { palette: 'paper', accent: '', mode: 'system', theme: null };

const store = createStore<ColourChoice>(() => DEFAULT_CHOICE);

export const colourChoice = () => store.getState();
export const subscribeColourChoice = (listener: () => void) => store.subscribe(listener);
export const useColourChoice = () => useStore(store);
