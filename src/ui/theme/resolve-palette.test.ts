/*
 * Checks the colours that are worked out instead of picked, mostly on "paper", whose halves are
 * changed by spreading to leave a value out or add one. It follows them into style tokens, theme
 * documents and terminal colours.
 */
import { hex } from './colour';
import { paletteTokens } from './palette-tokens';
import { paletteById } from './palettes';
import { resolve } from './resolve-palette';
import { ansiFor } from './terminal-colours';
import { docFromPalette } from './theme-from-palette';

const { dark, light } = paletteById('paper');

test('what a palette leaves out is derived from what it gives', () => {
  // The dark tooltip is the text, #ecebe6, moved 30 per cent towards white: 236 becomes 241.7,
  // written as f2.
  expect(paletteTokens(resolve(dark, 'dark'))).toMatchObject({
    'shadow-ink': 'rgb(0 0 0)',
    'tooltip-bg': '#f2f1ee',
    'tooltip-text': dark.field,
  });
  expect(paletteTokens(resolve(light, 'light'))).toMatchObject({
    'shadow-ink': 'rgb(80 79 76)',
    'focus-gap': '#f9f8f6',
    'tooltip-text': '#faf9f8',
  });
  expect(paletteTokens(resolve(paletteById('mulberry').dark, 'dark'))['pane-tint']).toBe('rgb(29 18 25)');
  // Without an ink the text takes its place, and in light mode the scrim is the ink itself.
  expect(resolve({ ...light, ink: undefined, text: '#102030' }, 'light').scrim).toEqual([16, 32, 48]);
  // A short list of tints is allowed: the three surfaces without an entry fall back to the field.
  expect(resolve({ ...dark, tints: ['#102030'] }, 'dark').tints).toEqual([
    [16, 32, 48],
    ...Array(3).fill(hex(dark.field)),
  ]);
});

test('a palette as a theme document', () => {
  const doc = docFromPalette('paper');
  expect(doc.dark).toMatchObject({ line: '#ffffff', shadow: '#000000', menu: '#22211e', termSelection: '#3c4564' });
  expect(doc.light).toMatchObject({ line: '#1b1a18', shadow: '#504f4c', menu: '#ffffff', termSelection: '#bfc6e6' });
  expect(doc.background?.dark.kind).toBe('solid');
  expect(docFromPalette('sea')).not.toHaveProperty('background');
});

test('terminal colours stand out from their background', () => {
  expect(ansiFor('dark', hex('#5a5a5a'))).toMatchObject({
    ansiRed: '#f0a5ab',
    ansiGreen: '#9ccc7c',
    ansiBlack: '#3f4451',
  });
});
