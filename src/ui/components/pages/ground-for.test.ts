import type { GroundHalf, ThemeDocument } from '@/ui/theme/theme-document';

import { groundFor } from './ground-for';

const light = { color: '#ff0000', x: 10, y: 20, stop: 0 };
const half = (change: Partial<GroundHalf>): GroundHalf => ({
  kind: 'gradient',
  mode: 'glow',
  angle: 90,
  lights: [light],
  ...change,
});
const theme = (dark?: GroundHalf, sameInDark = false) =>
  ({
    background: dark && { dark, light: half({ mode: 'linear' }), same_in_dark: sameInDark },
  }) as ThemeDocument;

test.each([
  ['a solid palette', 'paper', null, { kind: 'solid' }],
  ['a palette with lights', 'sea', null, { kind: 'field' }],
  ['a theme without a background, even on a solid palette', 'paper', theme(), { kind: 'field' }],
  ['a theme with lights', 'paper', theme(half({})), { kind: 'glow', lights: [light] }],
  ['a gradient without lights', 'sea', theme(half({ lights: [] })), { kind: 'solid' }],
  ['a picture', 'sea', theme(half({ kind: 'image' })), { kind: 'solid' }],
  ['the light half shown in dark mode', 'sea', theme(half({}), true), { kind: 'linear', angle: 90, lights: [light] }],
] as const)('the ground of %s', (_, palette, doc, expected) => {
  expect(groundFor(palette, doc, 'dark')).toEqual(expected);
});
