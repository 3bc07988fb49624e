/*
 * Turns an sRGB colour into lightness, chroma and hue by way of linear light and cube-rooted cone
 * responses.
 */
import type { Rgb } from '../colour';
import { linear } from '../colour';
import type { Oklch } from '../oklch';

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
  // `atan2` can be negative, so -90 degrees becomes 270. A grey has no real angle, only rounding
  // noise, and gets hue 0.
  return {
    lightness: 0.2104542553 * l + 0.793617785 * m - 0.0040720468 * s,
    chroma,
    hue: chroma < 0.0001 ? 0 : ((Math.atan2(b, a) * 180) / Math.PI + 360) % 360,
  };
}
