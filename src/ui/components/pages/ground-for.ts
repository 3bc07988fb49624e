import type { Mode } from '@/ui/theme/palette-types';
import { paletteById } from '@/ui/theme/palettes';
import type { GroundLight, ThemeDocument } from '@/ui/theme/theme-document';
import { groundHalfFor } from '@/ui/theme/theme-ground';

/** What lies on the plain colour behind a screen: nothing, the palette's own lights, or those of a custom theme. */
export type FieldGround =
  | { kind: 'solid' }
  | { kind: 'field' }
  | { kind: 'linear'; angle: number; lights: readonly GroundLight[] }
  | { kind: 'glow'; lights: readonly GroundLight[] };

export function groundFor(palette: string, theme: ThemeDocument | null, mode: Mode): FieldGround {
  if (!theme) return { kind: paletteById(palette).solid ? 'solid' : 'field' };
  if (!theme.background) return { kind: 'field' };
  const half = groundHalfFor(theme.background, mode);
  if (half.kind !== 'gradient' || half.lights.length === 0) return { kind: 'solid' };
  const { angle, lights } = half;
  return half.mode === 'linear' ? { kind: 'linear', angle, lights } : { kind: 'glow', lights };
}
