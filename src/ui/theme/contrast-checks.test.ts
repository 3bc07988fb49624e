import { withAccent } from './accent';
import { toHex } from './colour';
import { contrastChecks } from './contrast-checks';
import type { Mode } from './palette-types';
import { paletteById, PALETTES } from './palettes';
import { resolve } from './resolve-palette';

// Those that the app offers.
const ACCENTS = ['#4f7cff', '#8b5cf6', '#e0457b', '#f0603c', '#e0a526', '#2fa36b', '#14a8c4'];

const halves = PALETTES.flatMap(({ id }) => [
  { id, mode: 'dark' as const },
  { id, mode: 'light' as const },
]);

test.each(halves)('everything reads in $mode $id, with every accent', ({ id, mode }) => {
  const own = resolve(paletteById(id)[mode], mode);
  const palettes = [own, ...ACCENTS.map((accent) => withAccent(own, accent))];
  const tooWeak = palettes.flatMap((palette) =>
    contrastChecks(palette)
      .filter(({ ratio, need }) => ratio < need)
      .map(({ name, ratio }) => `${toHex(palette.accent)}: ${name}, ${ratio.toFixed(2)}`),
  );
  expect(tooWeak).toEqual([]);
  expect(contrastChecks(own)).toHaveLength(40);
});

test.each<[string, Mode, string, string[]]>([
  ['paper', 'dark', '#e0a526', ['#e0a526', '#0a0a09', '#e5b349']],
  ['sea', 'light', '#4f7cff', ['#4268d6', '#ffffff', '#3654ad']],
])('an accent in %s %s moves only as far as it must', (id, mode, picked, expected) => {
  const { accent, accentText, accentInk } = withAccent(resolve(paletteById(id)[mode], mode), picked);
  expect([accent, accentText, accentInk].map(toHex)).toEqual(expected);
});
