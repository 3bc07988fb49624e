// What a custom theme draws behind every screen.
import { isRecord } from '@/lib/wire-data';

import type { Mode } from './palette-types';
import { isColour, isOneOf, isWithin } from './theme-checks';
import type { GroundHalf, GroundLight, ThemeBackground } from './theme-document';

export const GROUND_KINDS: readonly GroundHalf['kind'][] = ['solid', 'gradient', 'image'];
export const GROUND_MODES: readonly GroundHalf['mode'][] = ['glow', 'linear'];

export const GROUND_LIMITS = {
  lights: 6,
  /** Per cent of the screen: a light may shine in from outside. */
  place: [-50, 150],
  angle: [0, 360],
  stop: [0, 100],
  /** The most characters of a picture's address. */
  image: 2048,
} as const;

export const SOLID_GROUND: GroundHalf = { kind: 'solid', mode: 'glow', angle: 160, lights: [] };

export const groundHalfFor = (background: ThemeBackground, mode: Mode) =>
  background[background.same_in_dark ? 'light' : mode];

/** null when the value is not a background. */
export function cleanBackground(value: unknown): ThemeBackground | null {
  if (!isRecord(value)) return null;
  const light = cleanHalf(value.light);
  const dark = cleanHalf(value.dark);
  return light && dark && { light, dark, same_in_dark: value.same_in_dark === true };
}

function cleanHalf(value: unknown): GroundHalf | null {
  if (!isRecord(value)) return null;
  const { kind, mode, angle, lights, image = '' } = value;
  if (!isOneOf(GROUND_KINDS, kind) || !isOneOf(GROUND_MODES, mode)) return null;
  if (!isWithin(angle, GROUND_LIMITS.angle)) return null;
  if (!Array.isArray(lights) || lights.length > GROUND_LIMITS.lights || !lights.every(isLight)) return null;
  const half = { kind, mode, angle, lights: lights.map(cleanLight) };
  if (image === '') return kind === 'image' ? null : half;
  return isPicture(image) ? { ...half, image } : null;
}

const isLight = (value: unknown): value is GroundLight =>
  isRecord(value) &&
  isColour(value.color) &&
  isWithin(value.x, GROUND_LIMITS.place) &&
  isWithin(value.y, GROUND_LIMITS.place) &&
  isWithin(value.stop, GROUND_LIMITS.stop);

const cleanLight = ({ color, x, y, stop }: GroundLight): GroundLight => ({ color: color.toLowerCase(), x, y, stop });

// The address is written into a style sheet between quotes, so it must hold nothing that could end them.
const PICTURE = /^(https:\/\/|data:image\/(png|jpeg|webp|gif);base64,)[^"'()\\\s<>]+$/;

export const isPicture = (value: unknown): value is string =>
  typeof value === 'string' && value.length <= GROUND_LIMITS.image && PICTURE.test(value);
