// A custom theme as the hub keeps it: every colour of both modes and the shape of the interface.
// The phone draws its colours, its ground and its flyouts; the rest is for web pages.
import type { ColourKey } from './theme-colours';

export interface ThemeDocument {
  orvane_theme: 1;
  name: string;
  /** The palette from which it was made. That palette may no longer exist. */
  from?: string;
  dark: ThemeHalf;
  light: ThemeHalf;
  radius: number;
  density: Density;
  font_body: string;
  font_mono: string;
  glass: ThemeGlass;
  font_ui?: number;
  font_code?: number;
  font_terminal?: number;
  /** From 0 for none to 100 for the strongest. 50 is as designed. */
  flyout?: ThemeFlyout;
  background?: ThemeBackground;
  smart?: { hue?: number; tint?: number; contrast?: number; accent?: string };
}

/** Colours as "#" and six lower-case digits. */
export type ThemeHalf = Record<ColourKey, string> & { flyout?: string };

export type Density = 'compact' | 'comfortable' | 'roomy';

export interface ThemeGlass {
  /** Pixels. */
  blur: number;
  /** Per cent: 50 as designed, 100 opaque. */
  opacity: number;
  /** Per cent. */
  saturation: number;
}

export interface ThemeFlyout {
  border: number;
  shadow: number;
}

export interface ThemeBackground {
  light: GroundHalf;
  dark: GroundHalf;
  /** Dark mode shows the light half too. */
  same_in_dark: boolean;
}

export interface GroundHalf {
  kind: 'solid' | 'gradient' | 'image';
  /** Whether the lights are round glows or the stops of one straight gradient. */
  mode: 'glow' | 'linear';
  /** Degrees as in CSS: 0 runs upwards, 90 to the right. */
  angle: number;
  lights: GroundLight[];
  image?: string;
}

export interface GroundLight {
  color: string;
  /** The centre of a glow, in per cent of the screen; it may lie outside. */
  x: number;
  y: number;
  /** The place along a straight gradient, in per cent. */
  stop: number;
}
