import { byMode } from './by-mode';

/** The colours of faces without a picture. Every client counts them in this order. */
export const FACE_HUES = byMode({
  sea: ['#5fb8c9', '#2a8597'],
  sky: ['#7f8fe0', '#4f5fcf'],
  lime: ['#9fd36f', '#4f8a1e'],
  violet: ['#c49be8', '#8a55c2'],
  amber: ['#e8b36a', '#a86c10'],
  rose: ['#e88f7a', '#c0503a'],
});

/** A number from 0 to 5. Every client must find the same one, so this counts 16-bit units in 32-bit arithmetic. */
export function hueIndex(seed: string) {
  let hash = 0;
  for (let at = 0; at < seed.length; at++) hash = (Math.imul(hash, 31) + seed.charCodeAt(at)) >>> 0;
  return hash % 6;
}
