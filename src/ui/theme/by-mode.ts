import type { Mode } from './palette-types';

type Pairs<Half> = { [Name in keyof Half]: readonly [dark: Half[Name], light: Half[Name]] };

/** Parts a table of pairs into one table for dark mode and one for light. What is undefined in a mode is left out there. */
export function byMode<Half extends object>(pairs: Pairs<Half>): Record<Mode, Half> {
  const half = (at: 0 | 1) => {
    const given = Object.entries<readonly unknown[]>(pairs).filter(([, pair]) => pair[at] !== undefined);
    return Object.fromEntries(given.map(([name, pair]) => [name, pair[at]])) as Half;
  };
  return { dark: half(0), light: half(1) };
}
