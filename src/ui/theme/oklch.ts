// OKLCH: lightness, chroma and hue as the eye sees them. The matrices are the published ones of OKLab for sRGB.
import { clamp } from '@/lib/clamp';

import type { Rgb } from './colour';
import { linear, toByte } from './colour';

export interface Oklch {
  /** 0 to 1. */
  lightness: number;
  chroma: number;
  /** Degrees; 0 for greys. */
  hue: number;
}

export function toOklch(colour: Rgb): Oklch {
  const red = linear(colour[0]);
  const green = linear(colour[1]);
  const blue = linear(colour[2]);
  const l = Math.cbrt(0.4122214708 * red + 0.5363325363 * green + 0.0514459929 * blue);
  const m = Math.cbrt(0.2119034982 * red + 0.6806995451 * green + 0.1073969566 * blue);
  const s = Math.cbrt(0.0883024619 * red + 0.2817188376 * green + 0.6299787005 * blue);
  const a = 1.9779984951 * l - 2.428592205 * m + 0.4505937099 * s;
  const b = 0.0259040371 * l + 0.7827717662 * m - 0.808675766 * s;
  const chroma = Math.hypot(a, b);
  return {
    lightness: 0.2104542553 * l + 0.793617785 * m - 0.0040720468 * s,
    chroma,
    hue: chroma < 0.0001 ? 0 : ((Math.atan2(b, a) * 180) / Math.PI + 360) % 360,
  };
}

/** A colour that no screen can show loses chroma until one can. */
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
