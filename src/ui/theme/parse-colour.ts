/*
 * Tries typed text against the hex forms, then rgb, then oklch, and hands back channels from 0 to
 * 255.
 */
import type { Rgb } from './colour';
import { hex, isHex } from './colour';
import { fromOklch } from './oklch';

const SHORT_HEX = /^#([0-9a-f])([0-9a-f])([0-9a-f])$/i;
const HEX_WITH_ALPHA = /^#[0-9a-f]{8}$/i;
/**
 * Takes no sign and at most one point, so "-1" and "1.2.3" match no pattern and end as null.
 */
const NUMBER = String.raw`(\d+(?:\.\d*)?|\.\d+)`;
const ALPHA = String.raw`${NUMBER}%?`;
const RGB = new RegExp(
  String.raw`^rgba?\(\s*${NUMBER}[\s,]+${NUMBER}[\s,]+${NUMBER}\s*(?:[,/]\s*${ALPHA}\s*)?\)$`,
  'i',
);
const OKLCH = new RegExp(
  String.raw`^oklch\(\s*${NUMBER}(%?)\s+${NUMBER}\s+${NUMBER}(?:deg)?\s*(?:/\s*${ALPHA}\s*)?\)$`,
  'i',
);

/** Reads a colour as people write it in style sheets; its alpha is dropped. null for anything else. */
export function parseColour(text: string): Rgb | null {
  const colour = text.trim();
  const short = SHORT_HEX.exec(colour);
  if (short)
    return hex(
      short
        .slice(1)
        .map((digit) => digit + digit)
        .join(''),
    );
  if (HEX_WITH_ALPHA.test(colour)) return hex(colour.slice(0, 7));
  if (isHex(colour)) return hex(colour);

  const rgb = RGB.exec(colour);
  if (rgb) return [channel(rgb[1]), channel(rgb[2]), channel(rgb[3])];

  const oklch = OKLCH.exec(colour);
  if (!oklch) return null;
  // "50%" and "0.5" both become 0.5; without the sign the number is taken as it stands.
  const lightness = Number(oklch[1]) / (oklch[2] ? 100 : 1);
  return fromOklch({ lightness, chroma: Number(oklch[3]), hue: Number(oklch[4]) });
}

/**
 * Needs no lower bound, since the patterns admit no minus: 300 becomes 255 and 1.5 becomes 2.
 */
const channel = (text: string | undefined) => Math.min(Math.round(Number(text)), 255);
