import type { CurrentTheme } from '@/ui/theme/use-theme';

/** The colours of calendars, and of what belongs to none. */
export const TONES = new Map([
  ['sea', { dark: '#5fd0bf', light: '#0f8a78' }],
  ['violet', { dark: '#a99bff', light: '#6b55e0' }],
  ['coral', { dark: '#ff8a73', light: '#d4512f' }],
  ['amber', { dark: '#f2b84b', light: '#b47a06' }],
  ['lime', { dark: '#a5d65a', light: '#5b8a12' }],
  ['rose', { dark: '#f17aa6', light: '#c2366c' }],
  ['teal', { dark: '#4cb3d9', light: '#1a7aa8' }],
  ['slate', { dark: '#9aa9b4', light: '#5a6b77' }],
  ['deadline', { dark: '#ff7a66', light: '#d0402a' }],
  ['milestone', { dark: '#9aa2ff', light: '#5b5fd6' }],
  ['holiday', { dark: '#e9b35a', light: '#b7791f' }],
  ['off', { dark: '#9aa9b4', light: '#6b7c86' }],
  ['invite', { dark: '#9aa9b4', light: '#6b7c86' }],
]);

export const toneColour = (tone: string, { name, c }: CurrentTheme) => TONES.get(tone)?.[name] ?? c['color-accent'];

export const ON_TONE = { dark: '#0b1418', light: '#ffffff' };
