// The colours of the platform's web page: one style element, kept in the page's storage for the next visit.
// On a phone nothing sets them, and there is never an active theme document.
import { createStore, useStore } from 'zustand';

import { withAccent } from '@/ui/theme/accent';
import type { ChosenTheme } from '@/ui/theme/colour-choice';
import { cleanChoice } from '@/ui/theme/colour-choice';
import type { Mode, PaletteId } from '@/ui/theme/palette-types';
import { DEFAULT_PALETTE } from '@/ui/theme/palettes';
import type { ThemeDocument, ThemeHalf } from '@/ui/theme/theme-document';
import { halfFromPalette } from '@/ui/theme/theme-from-palette';

import { CUSTOM_PALETTE, paletteCss, themeCss } from './style-sheet';

export const PALETTE_STORAGE_KEY = 'orvane.palette';
export const PALETTE_ACCENT_KEY = 'orvane.palette.accent';
/**
 * The finished sheet as text. `keep` writes it, but `startPalette` does not read it: it builds the
 * sheet anew from the choice.
 */
export const PALETTE_CSS_KEY = 'orvane.palette.css';
export const PALETTE_THEME_KEY = 'orvane.palette.theme';
export const PALETTE_STYLE_ID = 'orvane-palette';

export interface PaletteChoice {
  id: PaletteId;
  /** Empty for the palette's own. */
  accent: string;
  custom: ChosenTheme | null;
}

/**
 * Only `choice` is ever written to storage. `preview` lies over it and leaves it untouched.
 */
interface PagePalette {
  choice: PaletteChoice;
  /** A theme that an editor shows without saving it. */
  preview: ThemeDocument | null;
}

const store = createStore<PagePalette>(() => ({
  choice: { id: DEFAULT_PALETTE, accent: '', custom: null },
  preview: null,
}));

/**
 * A preview wins over a chosen theme. null means that one of the built-in palettes is in force.
 */
const docOf = ({ choice, preview }: PagePalette) => preview ?? choice.custom?.doc ?? null;

export const paletteChoiceNow = () => store.getState().choice;
export const usePaletteChoice = () => useStore(store, (state) => state.choice);
export const activeDoc = () => docOf(store.getState());
export const useActiveDoc = () => useStore(store, docOf);
export const subscribePalette = (listener: () => void) => store.subscribe(listener);

/**
 * Cleans the input, then changes the store, whose first listener paints and keeps the choice.
 * Nothing happens if the page already shows an equal choice.
 */
export function setPalette(palette: string, accent = '', theme: ChosenTheme | null = null) {
  const choice = choiceOf(palette, accent, theme);
  // The mark is checked too, because a page that has not been painted yet lacks it even when the
  // choice equals the store's default.
  const isShown = document.documentElement.dataset.palette === markOf({ choice, preview: null });
  // `choiceOf` builds a new object each time, so the two are compared as text, not by identity.
  if (!isShown || JSON.stringify(choice) !== JSON.stringify(paletteChoiceNow())) store.setState({ choice });
}

/** null ends the preview. */
export function previewTheme(preview: ThemeDocument | null) {
  // Ending a preview that does not exist would only cause a needless repaint.
  if (preview || store.getState().preview) store.setState({ preview });
}

export function startPalette() {
  let palette: string | null = null;
  let accent: string | null = null;
  let theme: unknown = null;
  try {
    // The order of these reads matters. The accent comes first, so that a theme that cannot be
    // parsed does not lose it.
    accent = localStorage.getItem(PALETTE_ACCENT_KEY);
    const kept = localStorage.getItem(PALETTE_STORAGE_KEY);
    if (kept === CUSTOM_PALETTE) theme = JSON.parse(localStorage.getItem(PALETTE_THEME_KEY) ?? 'null');
    // Set only after the theme was parsed. If parsing throws, `palette` stays null and the default
    // is chosen, instead of a custom mark without its theme.
    palette = kept;
  } catch {
    // A page without storage starts in the default colours.
  }
  // The choice is a new object, so the listener below paints the page and writes the cleaned
  // values back, even when they equal the old ones.
  store.setState({ choice: choiceOf(palette, accent, theme) });
}

function choiceOf(palette: unknown, accent: unknown, theme: unknown): PaletteChoice {
  const clean = cleanChoice({ palette, accent, theme });
  return { id: clean.palette, accent: clean.accent, custom: clean.theme };
}

export function choiceCss({ id, accent, custom }: PaletteChoice) {
  // A theme brings its own accent, so the chosen one is ignored here.
  if (custom) return themeCss(custom.doc);
  return accent ? paletteCss(id, (palette) => withAccent(palette, accent)) : paletteCss(id);
}

// Subscribed before anyone else: when others hear of a change, the page already shows it.
store.subscribe((now, before) => {
  // Built from the choice even during a preview, since this is the text that `keep` stores. The
  // preview's sheet is only painted.
  const css = choiceCss(now.choice);
  paint(now, now.preview ? themeCss(now.preview) : css);
  if (now.choice !== before.choice) keep(now.choice, css);
});

let repaints = 0;

function paint(palette: PagePalette, css: string) {
  const { dataset } = document.documentElement;
  const { accent } = palette.choice;
  dataset.palette = markOf(palette);
  // The accent mark stands only while a built-in palette is shown. A theme or a preview takes it
  // away, and it returns when the preview ends.
  if (accent && !docOf(palette)) dataset.paletteAccent = accent;
  else delete dataset.paletteAccent;

  // The first paint creates the element unless the page already has one with this id. Later paints
  // reuse it.
  const style = document.getElementById(PALETTE_STYLE_ID) ?? document.head.appendChild(document.createElement('style'));
  style.id = PALETTE_STYLE_ID;
  // Writing the same text again would make the browser parse the sheet once more.
  if (style.textContent !== css) style.textContent = css;
  // Changes at every paint, even if mark and sheet stay the same.
  dataset.paletteRepaint = String(++repaints);
}

const markOf = (palette: PagePalette) => (docOf(palette) ? CUSTOM_PALETTE : palette.choice.id);

function keep({ id, accent, custom }: PaletteChoice, css: string) {
  try {
    localStorage.setItem(PALETTE_STORAGE_KEY, custom ? CUSTOM_PALETTE : id);
    localStorage.setItem(PALETTE_ACCENT_KEY, accent);
    localStorage.setItem(PALETTE_CSS_KEY, css);
    if (custom) localStorage.setItem(PALETTE_THEME_KEY, JSON.stringify(custom));
    else localStorage.removeItem(PALETTE_THEME_KEY);
  } catch {
    // The page keeps its colours until it is left.
  }
}

/**
 * Keeps one object per palette, accent and mode, under keys such as `fjord #4f7cff dark`, so that
 * repeated calls return the identical half.
 */
const halves = new Map<string, ThemeHalf>();

/** The colours in force. */
export function activeHalf(mode: Mode): ThemeHalf {
  const doc = activeDoc();
  if (doc) return doc[mode];
  const { id, accent } = paletteChoiceNow();
  const key = `${id} ${accent} ${mode}`;
  const half = halves.get(key) ?? halfFromPalette(id, mode, accent);
  halves.set(key, half);
  return half;
}
