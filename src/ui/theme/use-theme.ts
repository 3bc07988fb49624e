import { useColorScheme } from 'react-native';

import type { ColourTokens } from './color-tokens';
import { COLOR_TOKENS } from './color-tokens';
import type { ColourChoice } from './colour-choice';
import { useColourChoice } from './colour-choice';
import { nativeColors } from './native-color';
import type { Mode } from './palette-types';
import type { PaperTokens } from './paper-tokens';
import { paperFor } from './paper-tokens';

export interface CurrentTheme {
  name: Mode;
  c: ColourTokens;
  p: PaperTokens;
  choice: ColourChoice;
  /** Surfaces are opaque: always so on a phone. This is not about motion, see `useReduceMotion`. */
  reduced: true;
}

const coloursOf = (name: Mode) => {
  const c = nativeColors(COLOR_TOKENS[name]);
  return { c, p: paperFor(c, name) };
};
const colours = { dark: coloursOf('dark'), light: coloursOf('light') };

export function useTheme(): CurrentTheme {
  const choice = useColourChoice();
  const system = useColorScheme() === 'light' ? 'light' : 'dark';
  const name = choice.mode === 'system' ? system : choice.mode;
  return { name, ...colours[name], choice, reduced: true };
}
