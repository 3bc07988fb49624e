import { HIT } from '@/ui/theme/tokens';

/** The `hitSlop` of a low control in a row: it can be touched over the height of `HIT`. */
export function touchSlop(height: number) {
  const lacking = Math.max(0, HIT - height) / 2;
  return { top: lacking, bottom: lacking };
}
