/*
 * Pins down the CSS text that palettes and custom themes turn into. Most cases start from one
 * theme document made from a built-in palette, change a single part of it and look for the
 * resulting declaration in the sheet. The ground is also tested directly, without a sheet around
 * it.
 */
import type { GroundHalf } from '@/ui/theme/theme-document';
import { docFromPalette } from '@/ui/theme/theme-from-palette';

import { backgroundOf, groundImage } from './ground-style';
import { paletteCss, themeCss } from './style-sheet';

const sea = docFromPalette('sea');

test("a page's own palette needs no style sheet, others bring their colours", () => {
  // Both modes yield no tokens here, so both blocks are dropped and an empty string remains.
  expect(paletteCss('sea')).toBe('');
  expect(paletteCss('paper')).toMatch(
    /^:root\[data-palette="paper"\]:not\(\[data-theme="light"\]\) {\n {2}--field-base: #141311;\n/,
  );
  expect(paletteCss('paper')).toContain('  --shadow-ink: rgb(80 79 76);\n');
});

test('a theme without a background is lit by its own lights', () => {
  const { light, dark } = backgroundOf(sea);
  expect(light.lights.map(({ color }) => color)).toEqual(['#afddd7', '#c5ceed', '#cbe3e9']);
  expect(dark.lights.map(({ color }) => color)).toEqual(['#1f5653', '#2e3668', '#1c4d4b']);
  // Full opacity leaves no glass for lights to shine through, so the ground turns solid.
  expect(backgroundOf({ ...sea, glass: { ...sea.glass, opacity: 100 } }).dark.kind).toBe('solid');
});

/**
 * A glow uses `x` and `y`, a linear gradient only `stop`.
 */
const lights = [
  { color: '#111111', x: 6, y: -8, stop: 0 },
  { color: '#222222', x: 90, y: 50, stop: 100 },
];
// Each row overrides parts of a glow gradient at 45 degrees, so the empty row is the plain glow.
test.each<[Partial<GroundHalf>, string]>([
  [{ kind: 'solid' }, '#000000'],
  [{ lights: [] }, '#000000'],
  [{ mode: 'linear' }, 'linear-gradient(45deg, #111111 0%, #222222 100%)'],
  [
    {},
    'radial-gradient(70% 70% at 6% -8%, #111111, transparent 70%), ' +
      'radial-gradient(70% 70% at 90% 50%, #222222, transparent 70%), #000000',
  ],
  [
    { kind: 'image', image: 'https://a.test/b.png' },
    'url("https://a.test/b.png") center / cover no-repeat fixed, #000000',
  ],
])('the ground %j', (changes, expected) => {
  expect(groundImage({ kind: 'gradient', mode: 'glow', angle: 45, lights, ...changes }, '#000000')).toBe(expected);
});

// The shadows are those of dark mode. Strength 25 is half the designed 50, so 16px, 40px and 42%
// become 8px, 20px and 21%. Strength 75 multiplies by 1.5 and gives 24px and 60px.
test.each([
  [0, 'transparent', 'none'],
  [
    25,
    'color-mix(in srgb, var(--glass-border) 50%, transparent)',
    '0 8px 20px color-mix(in srgb, var(--shadow-ink) 21%',
  ],
  [50, 'var(--glass-border)', 'var(--shadow-pop)'],
  [75, 'color-mix(in srgb, var(--color-border-strong) 50%, var(--glass-border))', '0 24px 60px'],
  [100, 'var(--color-border-strong)', '0 32px 80px'],
])('a flyout of strength %p', (strength, border, shadow) => {
  const css = themeCss({ ...sea, flyout: { border: strength, shadow: strength } });
  expect(css).toContain(`--flyout-border: ${border};`);
  expect(css).toContain(`--flyout-shadow: ${shadow}`);
});

test('glass is as designed at half opacity and solid at full', () => {
  // Finds one value per mode block, dark before light. Opacity 25 halves the designed 40% and 36%.
  const alphas = (opacity: number) =>
    themeCss({ ...sea, glass: { ...sea.glass, opacity } }).match(/(?<=--pane-alpha: ).*(?=;)/g);
  expect([alphas(25), alphas(50), alphas(100)]).toEqual([
    ['20%', '18%'],
    ['40%', '36%'],
    ['100%', '100%'],
  ]);
});
