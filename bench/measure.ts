const ROUNDS = 15;
const ROUND_MS = 20;

/**
 * How many milliseconds one call of each candidate takes. This is the best of many short rounds, and the candidates
 * take turns, so that whatever else the machine does meets all of them.
 */
export function measure(candidates: Record<string, () => unknown>): Record<string, number> {
  const best: Record<string, number> = {};
  for (let round = 0; round < ROUNDS; round++) {
    for (const [name, work] of Object.entries(candidates)) {
      let calls = 0;
      const start = performance.now();
      let took = 0;
      while (took < ROUND_MS) {
        work();
        calls++;
        took = performance.now() - start;
      }
      best[name] = Math.min(best[name] ?? Infinity, took / calls);
    }
  }
  return best;
}

/** Prints a row for each text: the time of each candidate, and how often the first fits into the fastest other one. */
export function compare(rows: Record<string, Record<string, () => unknown>>) {
  const table: Record<string, Record<string, string>> = {};
  for (const [name, candidates] of Object.entries(rows)) {
    const times = measure(candidates);
    const [own = 0, ...others] = Object.values(times);
    table[name] = Object.fromEntries(Object.entries(times).map(([who, ms]) => [who, `${ms.toFixed(3)} ms`]));
    table[name]['ahead by'] = `${(Math.min(...others) / own).toFixed(1)} x`;
  }
  console.table(table);
}

export const median = (values: number[]) => [...values].sort((a, b) => a - b)[values.length >> 1]!;
