import type { Rgb } from './colour';

export type Mode = 'dark' | 'light';

export type PaletteId = 'paper' | 'sea' | 'mulberry' | 'graphite' | 'fjord' | 'moss' | 'copper' | 'aurora' | 'citrine';

/** The hand-picked colours of one mode, as hex texts. Everything else is derived from them. */
export interface PaletteHalf {
  /** The ground behind every screen, and the lights on it. */
  field: string;
  glowA: string;
  glowB: string;
  glowC?: string;
  /** Text from loud to quiet. */
  text: string;
  muted: string;
  faint: string;
  /** The colour from which lines, fills and borders are made. */
  ink?: string;
  accent: string;
  /** Text that stands on the accent. */
  accentText: string;
  /** The accent as text: links, focus, the current place. */
  accentInk: string;
  accent2: string;
  /** One tint for each surface. Where one is missing, it is the field's colour. */
  tints?: readonly string[];
}

export interface Palette {
  id: PaletteId;
  name: string;
  mood: string;
  /** The ground is the plain field colour, without lights. */
  solid?: true;
  dark: PaletteHalf;
  light: PaletteHalf;
}

/** A value for each light of the ground, or for each surface: pane, sheet, popover, command palette. */
export type Four<Value> = readonly [Value, Value, Value, Value];

/** A palette's half worked out: every colour from which screens are made. */
export interface ResolvedPalette {
  mode: Mode;
  field: Rgb;
  glows: Four<Rgb>;
  tints: Four<Rgb>;
  solids: Four<Rgb>;
  /** Dims the screen behind a sheet. */
  scrim: Rgb;
  ink: Rgb;
  text: Rgb;
  muted: Rgb;
  faint: Rgb;
  accent: Rgb;
  accentText: Rgb;
  accentInk: Rgb;
  accent2: Rgb;
  /** Fills the gap between a control and its focus ring. */
  focusGap: Rgb;
  tooltipBg: Rgb;
  tooltipText: Rgb;
}
