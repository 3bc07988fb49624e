// Finding files by name. Twenty thousand paths are ranked for every letter, so nothing is done twice.
import { fuzzyScorer } from '@/lib/fuzzy-score';
import { baseNameOf } from '@/ui/code/file-paths';

/** A match in the name beats every match in the folders. */
const NAME_BONUS = 2000;

const lowered = new WeakMap<readonly string[], { paths: string[]; names: string[] }>();

function inLowerCase(files: readonly string[]) {
  let lower = lowered.get(files);
  if (!lower) {
    const paths = files.map((path) => path.toLowerCase());
    lower = { paths, names: paths.map(baseNameOf) };
    lowered.set(files, lower);
  }
  return lower;
}

interface Scored {
  path: string;
  score: number;
}

const beats = (score: number, path: string, other: Scored) =>
  score > other.score || (score === other.score && path.length < other.path.length);

/** The best paths first; of two as good the shorter, and then the earlier. */
export function rankFiles(files: readonly string[], query: string, limit: number): string[] {
  if (query.trim() === '') return files.slice(0, limit);
  const scoreOf = fuzzyScorer(query);
  const { paths, names } = inLowerCase(files);
  const best: Scored[] = [];
  files.forEach((path, at) => {
    const worst = best[limit - 1];
    const byName = scoreOf(names[at] ?? '');
    const score = byName === undefined ? scoreOf(paths[at] ?? '') : byName + NAME_BONUS;
    if (score === undefined || (worst && !beats(score, path, worst))) return;
    best.splice(best.findLastIndex((other) => !beats(score, path, other)) + 1, 0, { path, score });
    if (worst) best.pop();
  });
  return best.map(({ path }) => path);
}
