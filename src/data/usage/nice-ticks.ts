const FACTORS = [1, 2, 2.5, 5, 10];

/** Round values for the lines of a chart, from 0 to the first one that reaches `maximum`: about `count` of them. */
export function niceTicks(maximum: number, count = 4): number[] {
  if (!(maximum > 0)) return [0, 1];
  const least = maximum / count;
  const magnitude = 10 ** Math.floor(Math.log10(least));
  const step = magnitude * (FACTORS.find((factor) => factor * magnitude >= least) ?? 10);
  const ticks = [0];
  while ((ticks.at(-1) ?? 0) < maximum) ticks.push(exact(ticks.length * step));
  return ticks;
}

/** Removes what binary fractions add, so that 3 times 0.1 is 0.3. */
const exact = (value: number) => Number(value.toPrecision(12));
