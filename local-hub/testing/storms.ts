// Runs that are made of chance and can still be played again.

/** Numbers from 0 to 1 that are the same for the same seed. */
function randomFrom(seed: number) {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let t = Math.imul(state ^ (state >>> 15), 1 | state);
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
    return ((t ^ (t >>> 14)) >>> 0) / 2 ** 32;
  };
}

/** Plays a storm many times, or the one of the seed in STORM_SEED. A failure names its seed. */
export async function playStorms(runs: number, storm: (random: () => number) => Promise<void>) {
  const again = process.env.STORM_SEED;
  const seeds = again ? [Number(again)] : Array.from({ length: runs }, () => Math.floor(Math.random() * 2 ** 31));
  for (const seed of seeds) {
    try {
      await storm(randomFrom(seed));
    } catch (error) {
      (error as Error).message += `\n\nSTORM_SEED=${seed} plays this run again.`;
      throw error;
    }
  }
}
