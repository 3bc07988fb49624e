import { byMode } from './by-mode';

/**
 * The colours that screens read, drawn by hand for the "sea" palette. Other palettes and custom themes lay their own
 * colours over this table and keep the rest.
 */
export const COLOR_TOKENS = byMode({
  'field-base': ['#0e161a', '#e6eeef'],
  'field-glow-1': ['rgb(52 168 156 / 0.44)', 'rgb(92 196 180 / 0.4)'],
  'field-glow-2': ['rgb(84 92 196 / 0.46)', 'rgb(128 138 232 / 0.32)'],
  'pane-solid': ['rgb(21 31 37 / 0.97)', 'rgb(246 249 249 / 0.97)'],
  'sheet-solid': ['rgb(17 25 30 / 0.98)', 'rgb(253 254 254 / 0.98)'],
  'popover-solid': ['rgb(28 39 46 / 0.99)', 'rgb(255 255 255 / 0.99)'],
  'flyout-solid': ['rgb(21 31 37)', 'rgb(246 249 249)'],
  'flyout-border': ['rgb(255 255 255 / 0.13)', 'rgb(18 48 56 / 0.14)'],
  scrim: ['rgb(4 9 11 / 0.42)', 'rgb(20 40 48 / 0.22)'],
  'glass-border': ['rgb(255 255 255 / 0.09)', 'rgb(255 255 255 / 0.62)'],
  'glass-highlight': ['rgb(255 255 255 / 0.2)', 'rgb(255 255 255 / 0.95)'],
  'color-fill': ['rgb(255 255 255 / 0.045)', 'rgb(18 48 56 / 0.04)'],
  'color-fill-hover': ['rgb(255 255 255 / 0.065)', 'rgb(18 48 56 / 0.065)'],
  'color-fill-strong': ['rgb(255 255 255 / 0.11)', 'rgb(255 255 255 / 0.95)'],
  'color-field': ['rgb(0 0 0 / 0.2)', 'rgb(255 255 255 / 0.7)'],
  'color-hairline': ['rgb(255 255 255 / 0.08)', 'rgb(18 48 56 / 0.09)'],
  'color-border': ['rgb(255 255 255 / 0.13)', 'rgb(18 48 56 / 0.14)'],
  'color-border-strong': ['rgb(255 255 255 / 0.22)', 'rgb(18 48 56 / 0.24)'],
  'color-text': ['#e4ecee', '#13222a'],
  'color-muted': ['#adbdc2', '#4a5c64'],
  'color-faint': ['#7f9198', '#6b7c83'],
  'color-accent': ['#72d8c7', '#0c7a6c'],
  'color-accent-text': ['#062723', '#ffffff'],
  'color-accent-soft': ['rgb(114 216 199 / 0.14)', 'rgb(12 122 108 / 0.1)'],
  'color-accent-ink': ['#8fe3d5', '#0a6a5e'],
  'color-focus': ['#8fe3d5', '#0c7a6c'],
  'color-danger': ['#f4958c', '#b42a20'],
  'color-danger-soft': ['rgb(244 149 140 / 0.13)', 'rgb(180 42 32 / 0.08)'],
  'color-danger-text': ['#2b0906', '#ffffff'],
  'color-success': ['#7ad8a2', '#146a3b'],
  'color-success-soft': ['rgb(122 216 162 / 0.13)', 'rgb(23 112 63 / 0.09)'],
  'color-warning': ['#ecc26a', '#7d5108'],
  'color-warning-soft': ['rgb(236 194 106 / 0.13)', 'rgb(196 140 30 / 0.12)'],
  'state-todo': ['#8c9ea5', '#72838a'],
  'state-in-progress': ['#f0b44c', '#b5760a'],
  'state-in-review': ['#ab9cff', '#6f5ae0'],
  'state-done': ['#6fd39a', '#1b8a51'],
  'state-cancelled': ['#7b8b92', '#75848a'],
  'color-review-ink': ['#c4baff', '#5641c4'],
  'accent-2': ['#9aa2ff', '#5b5fd6'],
  'tile-bg': ['rgb(255 255 255 / 0.03)', 'rgb(255 255 255 / 0.5)'],
  'tile-border': ['rgb(255 255 255 / 0.08)', 'rgb(18 48 56 / 0.08)'],
  'skeleton-base': ['rgb(255 255 255 / 0.055)', 'rgb(18 48 56 / 0.1)'],
});

/** The map that screens read, with its names known. */
export type ColourTokens = typeof COLOR_TOKENS.dark;

/** Colours by name. */
export type TokenMap = Record<string, string>;
