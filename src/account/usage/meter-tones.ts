import type { MeterTone } from '@/data/usage/forecast-line';
import type { TxtTone } from '@/ui/components/text/txt';
import type { ColourTokens } from '@/ui/theme/color-tokens';

/** The colour of a bar. */
export const TONE_INK: Record<MeterTone, keyof ColourTokens> = {
  calm: 'color-accent',
  warn: 'color-warning',
  full: 'color-danger',
};

/** The colour of the words beside a bar: `calm` while there is nothing to warn of. */
export const wordsTone = (tone: MeterTone, calm: TxtTone): TxtTone =>
  (({ calm, warn: 'warning', full: 'danger' }) as const)[tone];
