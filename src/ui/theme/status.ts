// The colours of states: the same for every palette. Only custom themes change them.
import type { ColourTokens } from './color-tokens';
import { COLOR_TOKENS } from './color-tokens';

export const STATUS = { dark: statusOf(COLOR_TOKENS.dark), light: statusOf(COLOR_TOKENS.light) };

function statusOf(tokens: ColourTokens) {
  return {
    danger: tokens['color-danger'],
    success: tokens['color-success'],
    warning: tokens['color-warning'],
    review: tokens['color-review-ink'],
    rings: {
      todo: tokens['state-todo'],
      inProgress: tokens['state-in-progress'],
      inReview: tokens['state-in-review'],
      done: tokens['state-done'],
      cancelled: tokens['state-cancelled'],
    },
  };
}
