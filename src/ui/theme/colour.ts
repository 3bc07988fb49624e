// Colour arithmetic on gamma-encoded sRGB. Nothing rounds or clamps a colour before it is written out.

/** Red, green and blue from 0 to 255, possibly fractional. */
export type Rgb = readonly [red: number, green: number, blue: number];

export const WHITE: Rgb = [255, 255, 255];
export const BLACK: Rgb = [0, 0, 0];

/** The contrast that text needs against what it stands on. */
export const CONTRAST_TEXT = 4.5;
/** The contrast that icons, bars and rings need. */
export const CONTRAST_MARK = 3;

const HEX = /^#?[0-9a-f]{6}$/i;

export const isHex = (text: string) => HEX.test(text);

export function hex(text: string): Rgb {
  if (!isHex(text)) throw new Error(`not a colour: ${text}`);
  const value = parseInt(text.slice(-6), 16);
  return [value >> 16, (value >> 8) & 255, value & 255];
}

export function toByte(channel: number) {
  const whole = Math.round(channel);
  return whole > 0 ? (whole < 255 ? whole : 255) : 0;
}

export const toHex = (colour: Rgb) =>
  `#${colour.map((channel) => toByte(channel).toString(16).padStart(2, '0')).join('')}`;

/** The colour as style sheets write it, with blanks. React Native needs commas: see `nativeColor`. */
export function css(colour: Rgb, alpha?: number) {
  const channels = colour.map(toByte).join(' ');
  return alpha === undefined ? `rgb(${channels})` : `rgb(${channels} / ${alpha})`;
}

export const mix = (from: Rgb, to: Rgb, part: number): Rgb => [
  from[0] + (to[0] - from[0]) * part,
  from[1] + (to[1] - from[1]) * part,
  from[2] + (to[2] - from[2]) * part,
];

export const over = (front: Rgb, alpha: number, back: Rgb) => mix(back, front, alpha);

/** Undoes the transfer function of sRGB. */
export function linear(channel: number) {
  const value = channel / 255;
  return value <= 0.04045 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4;
}

/** Relative luminance as WCAG 2 defines it, 0 to 1. */
export const luminance = (colour: Rgb) =>
  0.2126 * linear(colour[0]) + 0.7152 * linear(colour[1]) + 0.0722 * linear(colour[2]);

/** Contrast ratio as WCAG 2 defines it, 1 to 21. */
export function contrast(one: Rgb, other: Rgb) {
  const a = luminance(one);
  const b = luminance(other);
  return (Math.max(a, b) + 0.05) / (Math.min(a, b) + 0.05);
}

/** The "saturate" colour matrix of the Filter Effects standard. */
export function saturate(colour: Rgb, amount: number): Rgb {
  const grey = (0.213 * colour[0] + 0.715 * colour[1] + 0.072 * colour[2]) * (1 - amount);
  return [toByte(grey + amount * colour[0]), toByte(grey + amount * colour[1]), toByte(grey + amount * colour[2])];
}

/** The first colour on the way from `start` to `target`, in steps of 4 per cent, that passes; else the target. */
export function movedUntil(start: Rgb, target: Rgb, passes: (colour: Rgb) => boolean): Rgb {
  for (let part = 0; part <= 1; part += 0.04) {
    const candidate = mix(start, target, part);
    if (passes(candidate)) return candidate;
  }
  return target;
}

export const untilContrast = (start: Rgb, target: Rgb, backgrounds: readonly Rgb[], needed: number) =>
  movedUntil(start, target, (colour) => backgrounds.every((background) => contrast(colour, background) >= needed));
