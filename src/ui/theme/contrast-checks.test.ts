/*
 * Holds palettes, in both modes and with many accents, to the contrast that each check asks for.
 * Each half is resolved, given an accent by `withAccent` and measured; weak pairs are listed with
 * accent and ratio, so a failure shows what to mend. Offered accents must pass everything, extreme
 * ones all but one named pair.
 */
import { withAccent } from './accent';
import { toHex } from './colour';
import { contrastChecks } from './web-page/contrast-checks';
import type { Mode } from './palette-types';
import { paletteById, PALETTES } from './palettes';
import { resolve } from './resolve-palette';

const OFFERED = ['#4f7cff', '#8b5cf6', '#e0457b', '#f0603c', '#e0a526', '#2fa36b', '#14a8c4'];
/** People can type any colour. */
const EXTREME = ['#000000', '#ffffff', '#808080', '#ff0000', '#00ff00', '#0000ff', '#ffff00', '#00ffff', '#ff00ff'];
/** A glaring accent shines through this glass, and the contrast falls to 3.8. On a phone popovers are opaque. */
const GLASS_OVER_ACCENT = 'muted on a popover over a primary button';

const halves = PALETTES.flatMap(({ id }) => [
  { id, mode: 'dark' as const },
  { id, mode: 'light' as const },
]);

test.each(halves)('everything reads in $mode $id, with every accent', ({ id, mode }) => {
  const own = resolve(paletteById(id)[mode], mode);
  const tooWeak = (accent: string) =>
    contrastChecks(accent ? withAccent(own, accent) : own)
      .filter(({ ratio, need }) => ratio < need)
      .map(({ name, ratio }) => ({ accent, name, ratio }));
  // The empty text stands for the palette's own accent, which skips `withAccent`.
  expect(['', ...OFFERED].flatMap(tooWeak)).toEqual([]);
  expect(EXTREME.flatMap(tooWeak).filter(({ name }) => name !== GLASS_OVER_ACCENT)).toEqual([]);
  // Guards the lists above: with no checks at all, they would be empty and pass.
  expect(contrastChecks(own)).toHaveLength(40);
});

// In the first row the accent already suffices and stays as picked. In the second, #4268d6 is
// #4f7cff moved 16 per cent towards black.
test.each<[string, Mode, string, string[]]>([
  ['paper', 'dark', '#e0a526', ['#e0a526', '#0a0a09', '#e5b349']],
  ['sea', 'light', '#4f7cff', ['#4268d6', '#ffffff', '#3654ad']],
])('an accent in %s %s moves only as far as it must', (id, mode, picked, expected) => {
  const { accent, accentText, accentInk } = withAccent(resolve(paletteById(id)[mode], mode), picked);
  expect([accent, accentText, accentInk].map(toHex)).toEqual(expected);
});
