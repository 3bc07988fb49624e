/*
 * Checks every editor and terminal colour of one palette in both modes.
 */
import { isHex } from '@/ui/theme/colour';
import { docFromPalette } from '@/ui/theme/theme-from-palette';

import { monacoColours, xtermTheme } from './editor-colours';

test.each(['dark', 'light'] as const)('a theme gives editor and terminal colours that can be drawn, in %s', (mode) => {
  const half = docFromPalette('sea')[mode];
  const colours = [...Object.values(monacoColours(half, mode)), ...Object.values(xtermTheme(half))];
  // Seven characters are `#rrggbb`, nine add the alpha. Comparing with an empty list makes a
  // failure print the bad colours.
  expect(colours.filter((colour) => !isHex(colour.slice(0, 7)) || ![7, 9].includes(colour.length))).toEqual([]);
});
