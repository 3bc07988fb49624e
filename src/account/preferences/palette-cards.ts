// What the cards of palettes and themes show.
import type { ThemeRecord } from '@/core/hub/preferences/records';
import { cleanDoc } from '@/ui/theme/clean-doc';
import type { Mode } from '@/ui/theme/palette-types';
import { PALETTES, STYLES_PALETTE } from '@/ui/theme/palettes';
import { paletteFor } from '@/ui/theme/screen-colours';
import type { ThemeDocument } from '@/ui/theme/theme-document';

export type SwatchColours = ReturnType<typeof swatchOf>;

export interface PaletteCard extends Record<Mode, SwatchColours> {
  id: string;
  name: string;
  mood: string;
}

/** Without the person's accent: each card shows its own. */
function swatchOf(palette: string, half: Mode, doc?: ThemeDocument) {
  const c = paletteFor(palette, half, '', doc);
  return {
    field: c['field-base'],
    glow1: c['field-glow-1'],
    glow2: c['field-glow-2'],
    pane: c['pane-solid'],
    border: c['color-border'],
    text: c['color-text'],
    muted: c['color-muted'],
    accent: c['color-accent'],
    accent2: c['accent-2'],
  };
}

const halves = (palette: string, doc?: ThemeDocument) => ({
  light: swatchOf(palette, 'light', doc),
  dark: swatchOf(palette, 'dark', doc),
});

let builtIn: PaletteCard[] | undefined;

/** The cards are worked out once, as they need eighteen sets of colours. */
export const paletteCards = () =>
  (builtIn ??= PALETTES.map(({ id, name, mood }) => ({ id, name, mood, ...halves(id) })));

/** A record of the hub that cannot be read as a theme gets no card. */
export const themeCards = (themes: ThemeRecord[]): (PaletteCard & { doc: ThemeDocument })[] =>
  themes.flatMap(({ id, name, mine, owner_name, doc: written }) => {
    const doc = cleanDoc(written);
    return doc
      ? { id, name, mood: mine ? 'Yours' : `Shared by ${owner_name}`, doc, ...halves(STYLES_PALETTE, doc) }
      : [];
  });
