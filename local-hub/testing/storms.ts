// Runs that are made of chance and can still be played again.

/** Numbers from 0 to 1 that are the same for the same seed. */
export function randomFrom(seed: number) {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let t = Math.imul(state ^ (state >>> 15), 1 | state);
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
    return ((t ^ (t >>> 14)) >>> 0) / 2 ** 32;
  };
}

/** The luck of one place depends on its name alone, so it does not matter in which order the places are visited. */
export const luckAt = (place: string) =>
  randomFrom([...place].reduce((sum, letter) => sum * 31 + letter.charCodeAt(0), 7) | 0);

/**
 * Plays a storm with the seeds from 1 on, so that the same code always meets the same weather. A failure names its
 * seed. With STORM_SEED only that seed is played, and with STORM_RUNS as many from there on: the way to look for
 * weather that was not seen yet.
 */
export async function playStorms(usualRuns: number, storm: (random: () => number) => Promise<void>) {
  const first = Number(process.env.STORM_SEED ?? 1);
  const runs = Number(process.env.STORM_RUNS ?? (process.env.STORM_SEED ? 1 : usualRuns));
  for (let seed = first; seed < first + runs; seed++) {
    try {
      await storm(randomFrom(seed));
    } catch (error) {
      (error as Error).message += `\n\nSTORM_SEED=${seed} plays this run again.`;
      throw error;
    }
  }
}
