// OKLCH: lightness, chroma and hue as the eye sees them. The matrices are the published ones of OKLab for sRGB.
import { clamp } from '@/lib/clamp';

import type { Rgb } from './colour';
import { toByte } from './colour';

export interface Oklch {
  /** 0 to 1. */
  lightness: number;
  chroma: number;
  /** Degrees; 0 for greys. */
  hue: number;
}

/** A colour that no screen can show is made greyer until one can. */
export function fromOklch({ lightness, chroma, hue }: Oklch): Rgb {
  const light = clamp(lightness, 0, 1);
  let shown = linearRgb(light, chroma, hue);
  if (!isInGamut(shown)) {
    let low = 0;
    let high = chroma;
    for (let round = 0; round < 24; round++) {
      const middle = (low + high) / 2;
      if (isInGamut(linearRgb(light, middle, hue))) low = middle;
      else high = middle;
    }
    shown = linearRgb(light, low, hue);
  }
  const [red, green, blue] = shown;
  return [encoded(red), encoded(green), encoded(blue)];
}

function linearRgb(lightness: number, chroma: number, hue: number): Rgb {
  const a = chroma * Math.cos((hue * Math.PI) / 180);
  const b = chroma * Math.sin((hue * Math.PI) / 180);
  const l = (lightness + 0.3963377774 * a + 0.2158037573 * b) ** 3;
  const m = (lightness - 0.1055613458 * a - 0.0638541728 * b) ** 3;
  const s = (lightness - 0.0894841775 * a - 1.291485548 * b) ** 3;
  return [
    4.0767416621 * l - 3.3077115913 * m + 0.2309699292 * s,
    -1.2684380046 * l + 2.6097574011 * m - 0.3413193965 * s,
    -0.0041960863 * l - 0.7034186147 * m + 1.707614701 * s,
  ];
}

const isInGamut = (colour: Rgb) => colour.every((channel) => channel >= -0.0001 && channel <= 1.0001);

const encoded = (channel: number) =>
  toByte(255 * (channel <= 0.0031308 ? 12.92 * channel : 1.055 * channel ** (1 / 2.4) - 0.055));
