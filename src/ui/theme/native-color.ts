// React Native reads colours with commas; the theme is written in the newer form of style sheets, with blanks.
import type { Rgb } from './colour';
import { css, hex, isHex } from './colour';

const SPACED = /^ *rgb\((\d+) +(\d+) +(\d+)(?: *\/ *([\d.]+))?\) *$/;

export function nativeColor(colour: string) {
  const [, red, green, blue, alpha] = SPACED.exec(colour) ?? [];
  if (red === undefined) return colour;
  return alpha === undefined ? `rgb(${red}, ${green}, ${blue})` : `rgba(${red}, ${green}, ${blue}, ${alpha})`;
}

const CHANNELS = /(\d+)[ ,]+(\d+)[ ,]+(\d+)/;

/** null for a colour without channels, such as "transparent". */
export function channelsOf(colour: string): Rgb | null {
  if (isHex(colour)) return hex(colour);
  const [, red, green, blue] = CHANNELS.exec(colour) ?? [];
  return red === undefined ? null : [Number(red), Number(green), Number(blue)];
}

/** The colour at another opacity. */
export function tinted(colour: string, alpha: number) {
  const channels = channelsOf(colour);
  return channels ? `rgba(${channels.join(', ')}, ${alpha})` : colour;
}

/** Like `tinted`, but it also takes a hex colour with an alpha of its own. */
export const withAlpha = (colour: string, alpha: number) => tinted(/^#[0-9a-f]{6}/i.exec(colour)?.[0] ?? colour, alpha);

/** How opaque a colour in React Native's form is. */
export const alphaOf = (colour: string) => Number(/^rgba\(.*, ([\d.]+)\)$/.exec(colour)?.[1] ?? 1);

/** The colour without its alpha. */
export function opaque(colour: string) {
  const channels = channelsOf(colour);
  return channels ? nativeColor(css(channels)) : colour;
}
