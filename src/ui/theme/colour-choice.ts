// How the person wants the app to look. Kept on the phone, so that the first frame already has the right colours.
import { createStore, useStore } from 'zustand';

import { readJsonDocument, writeJsonDocument } from '@/lib/json-document';
import { quietly } from '@/lib/quietly';
import type { WireRecord } from '@/lib/wire-data';
import { isRecord, recordOf, textOf } from '@/lib/wire-data';
import { deleteDocument } from '@/platform/documents';
import { report } from '@/platform/report';
import { readSecret, writeSecret } from '@/platform/secure-store';

import { cleanDoc } from './clean-doc';
import { isHex } from './colour';
import type { Mode, PaletteId } from './palette-types';
import { DEFAULT_PALETTE, isPaletteId } from './palettes';
import { isOneOf } from './theme-checks';
import type { ThemeDocument } from './theme-document';

export interface ColourChoice {
  palette: PaletteId;
  /** A hex colour; empty for the palette's own accent. */
  accent: string;
  mode: ModeChoice;
  /** A custom theme takes the place of palette and accent. */
  theme: ChosenTheme | null;
}

export interface ChosenTheme {
  /** The hub's id. */
  id: string;
  doc: ThemeDocument;
}

export type ModeChoice = 'system' | Mode;

export const MODE_CHOICES: readonly ModeChoice[] = ['system', 'light', 'dark'];
export const MODE_LABELS: Record<ModeChoice, string> = { system: 'System', light: 'Light', dark: 'Dark' };

const CHOICE_KEY = 'orvane.colours';
/** The theme lies in a file, as it is larger than an item of the secure store may be. */
const THEME_FILE = 'orvane-theme.json';

const DEFAULT_CHOICE: ColourChoice = { palette: DEFAULT_PALETTE, accent: '', mode: 'system', theme: null };

const store = createStore<ColourChoice>(() => DEFAULT_CHOICE);

export const colourChoice = () => store.getState();
export const subscribeColourChoice = (listener: () => void) => store.subscribe(listener);
export const useColourChoice = () => useStore(store);

/** Takes a palette and an accent from the hub. A value that the app does not know becomes the default. */
export function setColourChoice(part: Partial<Omit<ColourChoice, 'palette'>> & { palette?: string }) {
  const before = colourChoice();
  const next = cleanChoice({ ...before, ...part });
  const sameTheme = JSON.stringify(next.theme) === JSON.stringify(before.theme);
  if (sameTheme) next.theme = before.theme;
  if (sameTheme && next.palette === before.palette && next.accent === before.accent && next.mode === before.mode)
    return;
  store.setState(next, true);

  const { theme, ...rest } = next;
  void quietly('keep the colours', () => writeSecret(CHOICE_KEY, JSON.stringify(rest)));
  if (!sameTheme) {
    void quietly('keep the theme', () => (theme ? writeJsonDocument(THEME_FILE, theme) : deleteDocument(THEME_FILE)));
  }
}

export function cleanChoice({ palette, accent, mode, theme }: WireRecord): ColourChoice {
  const colour = textOf(accent);
  return {
    palette: isPaletteId(palette) ? palette : DEFAULT_PALETTE,
    accent: isHex(colour) ? colour.toLowerCase() : '',
    mode: isOneOf(MODE_CHOICES, mode) ? mode : 'system',
    theme: cleanTheme(theme),
  };
}

function cleanTheme(theme: unknown): ChosenTheme | null {
  if (!isRecord(theme)) return null;
  const id = textOf(theme.id);
  const doc = cleanDoc(theme.doc);
  return id && doc ? { id, doc } : null;
}

export async function restoreColourChoice() {
  store.setState(await keptChoice(), true);
}

async function keptChoice(): Promise<ColourChoice> {
  try {
    const kept = await readSecret(CHOICE_KEY);
    return kept === null
      ? colourChoice()
      : cleanChoice({ ...recordOf(JSON.parse(kept)), theme: readJsonDocument(THEME_FILE) });
  } catch (error) {
    report(error, 'read the colours');
    return DEFAULT_CHOICE;
  }
}
