// The default palette as constants, for a page that is drawn before any choice is known.
import { paperTokens } from '@/ui/theme/paper-tokens';
import type { PaperTokens } from '@/ui/theme/paper-tokens';
import { paletteFor } from '@/ui/theme/screen-colours';

/** Its screen colours. The list of all palettes has the same name, in `palettes.ts`. */
export const PALETTES = { dark: paletteFor('paper', 'dark'), light: paletteFor('paper', 'light') };

export const PAPER_TOKENS = Object.keys(paperTokens(PALETTES.light, 'light')) as (keyof PaperTokens)[];

export const PAPER_FONTS = { body: 'Geist', mono: 'Geist Mono' } as const;
