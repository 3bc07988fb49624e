// Finding files by name. Twenty thousand paths are ranked for every letter, which takes a phone several frames: the
// work pauses in between, so that the next letter need not wait for it.
import { fuzzyScorer } from '@/lib/fuzzy-score';
import { baseNameOf } from '@/ui/code/file-paths';

/** A match in the name counts for more than one that needs the folders. */
const NAME_BONUS = 2000;
const PATHS_AT_ONCE = 2500;

/** The paths of each list in lower case, as far as it has been ranked. */
const lowered = new WeakMap<readonly string[], { path: string; name: string }[]>();

function inLowerCase(path: string) {
  const lower = path.toLowerCase();
  return { path: lower, name: baseNameOf(lower) };
}

interface Scored {
  path: string;
  score: number;
}

const beats = (score: number, path: string, other: Scored) =>
  score > other.score || (score === other.score && path.length < other.path.length);

/**
 * The best paths, with the best first. Of two that match equally well the shorter comes first, and then the earlier.
 * Undefined when the search was cancelled.
 */
export async function rankFiles(files: readonly string[], query: string, limit: number, signal?: AbortSignal) {
  if (query.trim() === '') return files.slice(0, limit);
  const scoreOf = fuzzyScorer(query);
  const lowers = lowered.get(files) ?? [];
  lowered.set(files, lowers);
  const best: Scored[] = [];

  function consider(path: string, at: number) {
    const lower = (lowers[at] ??= inLowerCase(path));
    const byName = scoreOf(lower.name);
    const score = byName === undefined ? scoreOf(lower.path) : byName + NAME_BONUS;
    const worst = best[limit - 1];
    if (score === undefined || (worst && !beats(score, path, worst))) return;
    best.splice(best.findLastIndex((other) => !beats(score, path, other)) + 1, 0, { path, score });
    if (worst) best.pop();
  }

  for (let from = 0; from < files.length; from += PATHS_AT_ONCE) {
    await new Promise((resume) => setTimeout(resume));
    if (signal?.aborted) return undefined;
    files.slice(from, from + PATHS_AT_ONCE).forEach((path, at) => consider(path, from + at));
  }
  return best.map(({ path }) => path);
}
