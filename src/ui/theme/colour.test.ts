/*
 * Pins the colour arithmetic to worked numbers, from telling hex texts apart to reading typed
 * colours. The cases lean on one another: hex texts become channels, the arithmetic keeps
 * fractions, and rounding is checked where colours are written. The OKLCH test joins two modules,
 * because the way there and the way back are imported from different files and must agree.
 */
import type { Rgb } from './colour';
import { BLACK, contrast, css, hex, isHex, movedUntil, saturate, toHex, untilContrast, WHITE } from './colour';
import { fromOklch } from './oklch';
import { toOklch } from './web-page/oklch';
import { parseColour } from './parse-colour';

// The "#" is optional but six digits are not. Blanks are refused here, while `parseColour` trims
// its text first.
test.each([
  ['ABCDEF', true],
  ['#AbCdEf', true],
  ['#abc', false],
  ['#abcdef0', false],
  ['#ghijkl', false],
  [' #abcdef', false],
])('%p is a hex colour: %p', (text, expected) => {
  expect(isHex(text)).toBe(expected);
});

test('colours are rounded and kept within bounds when they are written', () => {
  // 16.5 rounds up to 17, which is 11 in hex; 255.6 rounds to 256 and is then capped at ff.
  expect(toHex([255.6, -3, 16.5])).toBe('#ff0011');
  expect(css([1.5, 2.4, 300])).toBe('rgb(2 2 255)');
  expect(css([10, 20, 30], 0.97)).toBe('rgb(10 20 30 / 0.97)');
  // An alpha of 0 must still be written, so `css` compares with undefined instead of testing for a
  // truthy value.
  expect(css(BLACK, 0)).toBe('rgb(0 0 0 / 0)');
  expect(() => hex('red')).toThrow('not a colour: red');
});

test('contrast follows WCAG 2', () => {
  expect(contrast(WHITE, BLACK)).toBe(21);
  expect(contrast([118, 118, 118], WHITE)).toBeCloseTo(4.54, 2);
  expect(contrast(WHITE, [118, 118, 118])).toBe(contrast([118, 118, 118], WHITE));
});

test('saturating strengthens a colour or takes it away', () => {
  const colour: Rgb = [200, 100, 50];
  // The weighted grey is 117.7, times (1 - 1.7) is -82.39. Red gives 340 - 82.39 and is capped at
  // 255, green 87.61, blue 2.61.
  expect(saturate(colour, 1.7)).toEqual([255, 88, 3]);
  expect(saturate(colour, 1)).toEqual(colour);
  expect(saturate(colour, 0)).toEqual([118, 118, 118]);
});

test('a colour moves only as far as its contrast needs', () => {
  const grey: Rgb = [100, 100, 100];
  expect(untilContrast(grey, WHITE, [BLACK], 3)).toEqual(grey);
  const moved = untilContrast(grey, WHITE, [BLACK], 10);
  expect(contrast(moved, BLACK)).toBeGreaterThanOrEqual(10);
  // One step is 4 per cent of 155, or 6.2 per channel. Taking 7 away lands just below the previous
  // candidate, which had failed.
  expect(contrast([moved[0] - 7, moved[1] - 7, moved[2] - 7], BLACK)).toBeLessThan(10);

  const tried: Rgb[] = [];
  // `push` returns the new length, at least 1, so this records each candidate and refuses it.
  const never = (colour: Rgb) => tried.push(colour) === 0;
  expect(movedUntil(grey, WHITE, never)).toBe(WHITE);
  // The added steps of 0.04 drift slightly past 1, so the loop ends after 25 tries and the target
  // comes from the final return, as the same object.
  expect(tried).toHaveLength(25);
});

test.each([
  [' #ABC ', [170, 187, 204]],
  ['#1122aa80', [17, 34, 170]],
  ['abcdef', [171, 205, 239]],
  ['rgba(10, 20, 30, 0.5)', [10, 20, 30]],
  ['RGB( 10 20 30 / 50% )', [10, 20, 30]],
  ['rgb(300 0 1.5)', [255, 0, 2]],
  ['oklch(50% 0 0)', [99, 99, 99]],
  ['oklch(0.7 0.4 150deg / 0.3)', [0, 190, 88]],
  ['red', null],
  ['rgb(-1 0 0)', null],
  ['rgb(10% 0 0)', null],
  ['rgb(1.2.3 0 0)', null],
])('%p is read as %p', (text, expected) => {
  expect(parseColour(text)).toEqual(expected);
});

test('OKLCH there and back', () => {
  const blue = toOklch(hex('#2f55e4'));
  expect(blue.lightness).toBeCloseTo(0.5173, 4);
  expect(blue.chroma).toBeCloseTo(0.2203, 4);
  expect(blue.hue).toBeCloseTo(266.63, 2);
  expect(toHex(fromOklch(blue))).toBe('#2f55e4');
  expect(toOklch([90, 90, 90]).hue).toBe(0);
  expect(fromOklch({ lightness: 0.627955, chroma: 0.257683, hue: 29.2339 })).toEqual([255, 0, 0]);
  expect(fromOklch({ lightness: 1.2, chroma: 0, hue: 0 })).toEqual([255, 255, 255]);
});
