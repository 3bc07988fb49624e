// What a half of a custom theme sets beyond a palette's own colours.
import { BLACK, css, hex, mix, toHex } from './colour';
import type { Mode, ResolvedPalette } from './palette-types';
import { resolve } from './resolve-palette';
import type { ThemeHalf } from './theme-document';

/** The half read as a palette's. Its lines are drawn in its own colour, in dark mode too. */
export function resolvedOf(half: ThemeHalf, mode: Mode): ResolvedPalette {
  const tints = [half.pane, half.sheet, half.popover, half.menu];
  return { ...resolve({ ...half, ink: half.line, tints }, mode), ink: hex(half.line) };
}

export function stateTokens(half: ThemeHalf, mode: Mode) {
  const danger = hex(half.danger);
  const success = hex(half.success);
  const warning = hex(half.warning);
  const dark = mode === 'dark';
  return {
    'color-danger': half.danger,
    'color-danger-soft': css(danger, dark ? 0.13 : 0.08),
    'color-danger-text': dark ? toHex(mix(danger, BLACK, 0.84)) : '#ffffff',
    'color-success': half.success,
    'color-success-soft': css(success, dark ? 0.13 : 0.09),
    'color-warning': half.warning,
    'color-warning-soft': css(warning, dark ? 0.13 : 0.12),
    'color-review-ink': half.review,
    'state-todo': half.todo,
    'state-in-progress': half.inProgress,
    'state-in-review': half.inReview,
    'state-done': half.done,
    'state-cancelled': half.cancelled,
  };
}
