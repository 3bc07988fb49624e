import type { Mode } from './palette-types';

/** The colours of faces without a picture. Every client counts them in this order. */
export const FACE_HUES = {
  dark: {
    sea: '#5fb8c9',
    sky: '#7f8fe0',
    lime: '#9fd36f',
    violet: '#c49be8',
    amber: '#e8b36a',
    rose: '#e88f7a',
  },
  light: {
    sea: '#2a8597',
    sky: '#4f5fcf',
    lime: '#4f8a1e',
    violet: '#8a55c2',
    amber: '#a86c10',
    rose: '#c0503a',
  },
} satisfies Record<Mode, object>;

/** A number from 0 to 5. Every client must find the same one, so this counts 16-bit units in 32-bit arithmetic. */
export function hueIndex(seed: string) {
  let hash = 0;
  for (let at = 0; at < seed.length; at++) hash = (Math.imul(hash, 31) + seed.charCodeAt(at)) >>> 0;
  return hash % 6;
}
