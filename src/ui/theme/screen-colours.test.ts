/*
 * Checks the final colours that screens read, in the comma form that the phone takes. `paletteFor`
 * is tried with a built-in palette, an accent and a custom theme, and its result is then fed to
 * `paperFor`, which builds the second set from it. Exact texts are compared, so a change in
 * mixing, rounding or notation shows up here.
 */
import { COLOR_TOKENS } from './color-tokens';
import { nativeColor, tinted } from './native-color';
import { paperFor } from './paper-tokens';
import { paletteFor } from './screen-colours';
import { docFromPalette } from './theme-from-palette';

test('a palette draws its own colours', () => {
  const dark = paletteFor('paper', 'dark');
  expect(dark).toMatchObject({
    'field-base': '#141311',
    'pane-solid': 'rgba(26, 25, 23, 0.97)',
    'sheet-solid': 'rgba(23, 22, 20, 0.98)',
    'popover-solid': 'rgba(34, 33, 31, 0.99)',
    'flyout-solid': 'rgb(26, 25, 23)',
    scrim: 'rgba(6, 6, 5, 0.42)',
    'color-border': 'rgba(255, 255, 255, 0.13)',
    'color-danger': '#f4958c',
  });
  const light = paletteFor('paper', 'light');
  expect(light).toMatchObject({
    'pane-solid': 'rgba(249, 247, 245, 0.97)',
    'color-border': 'rgba(27, 26, 24, 0.14)',
    'color-fill-strong': 'rgba(255, 255, 255, 0.95)',
  });
  // Same names in the same order: tokens meant for web pages must not slip in.
  expect(Object.keys(light)).toEqual(Object.keys(COLOR_TOKENS.light));
  // An unknown id is no error; "ocean" gets the colours of "paper".
  expect(paletteFor('ocean', 'light')).toEqual(light);
});

test('"sea" is the default table, and an accent changes only what is drawn in the accent', () => {
  const plain = paletteFor('sea', 'light');
  // Nothing is derived for "sea" without an accent, so its values differ from the table in
  // notation at most.
  expect(Object.values(plain)).toEqual(Object.values(COLOR_TOKENS.light).map(nativeColor));
  const accented = paletteFor('sea', 'light', '#4f7cff');
  const changed = Object.entries(accented).filter(([name, colour]) => colour !== plain[name as keyof typeof plain]);
  // Listing the changes in full also proves that everything else stayed as drawn by hand.
  expect(Object.fromEntries(changed)).toEqual({
    'color-accent': '#4268d6',
    'color-accent-soft': 'rgba(66, 104, 214, 0.1)',
    'color-accent-ink': '#3654ad',
    'color-focus': '#3654ad',
  });
});

describe('a custom theme', () => {
  const theme = docFromPalette('paper');

  test('draws lines and states in its own colours, whatever the palette and accent', () => {
    // The line colour differs from white on purpose, as dark palettes draw lines in white and
    // would hide a lost override.
    const dark = { ...theme.dark, line: '#102030', danger: '#ff0000', flyout: '#0a0b0c' };
    // Both "moss" and the accent are passed to be ignored. The danger text is red moved 84 per
    // cent towards black: 255 becomes 40.8, or 29 in hex.
    expect(paletteFor('moss', 'dark', '#4f7cff', { ...theme, dark })).toMatchObject({
      'color-accent': '#86a2ff',
      'color-hairline': 'rgba(16, 32, 48, 0.08)',
      'color-danger': '#ff0000',
      'color-danger-soft': 'rgba(255, 0, 0, 0.13)',
      'color-danger-text': '#290000',
      'flyout-solid': 'rgb(10, 11, 12)',
    });
  });

  // Two straight pieces meet at 50. At 25 the alpha is half of 0.13; at 75 it is 0.13 plus half of
  // the 0.09 that separates it from 0.22.
  test.each([
    [0, 'transparent'],
    [25, 'rgba(255, 255, 255, 0.065)'],
    [50, 'rgba(255, 255, 255, 0.13)'],
    [75, 'rgba(255, 255, 255, 0.175)'],
    [100, 'rgba(255, 255, 255, 0.22)'],
  ])('draws a flyout border of strength %p as %p', (border, expected) => {
    const c = paletteFor('paper', 'dark', '', { ...theme, flyout: { border, shadow: 50 } });
    expect(c['flyout-border']).toBe(expected);
  });
});

test('paper colours are made from the screen colours', () => {
  // The sheet loses its alpha before mixing. `field_in` lies 45 per cent of the way from the sheet
  // to the ground, so 23 becomes 21.65, written as 22.
  expect(paperFor(paletteFor('paper', 'dark'), 'dark')).toMatchObject({
    ground: '#141311',
    sheet: 'rgb(23, 22, 20)',
    onInk: 'rgb(23, 22, 20)',
    field_in: 'rgb(22, 21, 19)',
    raised: 'rgb(34, 33, 31)',
    fillStrong: 'rgba(236, 235, 230, 0.08)',
    accentInk: '#0b1440',
    sh1: 'rgba(0, 0, 0, 0.45)',
  });
  const light = paperFor(paletteFor('paper', 'light'), 'light');
  expect(light.field_in).toBe(light.sheet);
  expect(light.sh1).toBe('rgba(27, 26, 24, 0.09)');
});

test('a colour is tinted in whatever form it comes', () => {
  expect(tinted('#ecc26a', 0.5)).toBe('rgba(236, 194, 106, 0.5)');
  // The new alpha replaces the old one; the two are not multiplied.
  expect(tinted('rgba(1, 2, 3, 0.9)', 0.5)).toBe('rgba(1, 2, 3, 0.5)');
  expect(tinted('transparent', 0.5)).toBe('transparent');
});
