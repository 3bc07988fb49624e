// Which of a session's changes a diff shows.
import type { DiffRange } from '@/core/hub/threads/records';
import { shortSha } from '@/data/repositories/words';
import { jsonOf, recordOf } from '@/lib/wire-data';

/**
 * The kinds without fields of their own share one member, so code that has dealt with "turn_at"
 * and "commit" may use `kind` directly as a key or a scope.
 */
export type DiffSource =
  | { kind: 'uncommitted' | 'turn' | 'branch' }
  /** `seq` and `text` are those of the message that started the turn; `n` counts the turns from 1. */
  | { kind: 'turn_at'; seq: number; n: number; text: string }
  | { kind: 'commit'; repo: string; sha: string; summary: string };

export const UNCOMMITTED: DiffSource = { kind: 'uncommitted' };
export const LAST_TURN: DiffSource = { kind: 'turn' };
export const BRANCH: DiffSource = { kind: 'branch' };

/**
 * The first three keys are the kinds themselves, which lets sourceLabel look them up. A numbered
 * turn needs its count and has a function instead.
 */
export const SOURCE_TEXT = {
  uncommitted: 'Uncommitted',
  turn: 'Last turn',
  branch: 'This branch',
  turnN: (n: number) => `Turn ${n}`,
};

/**
 * Line breaks and runs of blanks become single blanks before the length is measured. `max`
 * includes the ellipsis: "one two three" with 8 gives "one two…".
 */
export function firstWords(text: string, max = 48) {
  const line = text.replace(/\s+/g, ' ').trim();
  return line.length > max ? `${line.slice(0, max - 1).trimEnd()}…` : line;
}

export function sourceLabel(source: DiffSource) {
  if (source.kind === 'turn_at') return SOURCE_TEXT.turnN(source.n);
  if (source.kind === 'commit') return `${shortSha(source.sha)} ${source.summary}`;
  return SOURCE_TEXT[source.kind];
}

/** `against` is the name of the branch's base, once it is known. */
export function sourceDetail(source: DiffSource, against?: string) {
  // There is no default branch, so a new kind has to be given its own case here, or the result may
  // be undefined.
  switch (source.kind) {
    case 'uncommitted':
      return 'Everything not committed yet';
    case 'turn':
      return "What the agent's latest turn changed";
    case 'turn_at':
      return firstWords(source.text);
    case 'branch':
      return `Against ${against || 'its base'}, uncommitted work included`;
    case 'commit':
      return 'One commit against its parent';
  }
}

/**
 * "turn_at" has no entry because its sentence needs the number of the turn; noChanges deals with
 * it first.
 */
const NO_CHANGES = {
  uncommitted: 'Nothing uncommitted.',
  turn: 'The last turn changed nothing.',
  branch: 'This branch adds nothing to its base here.',
  commit: 'This commit changed nothing here.',
};

export const noChanges = (source: DiffSource) =>
  source.kind === 'turn_at' ? `Turn ${source.n} changed nothing here.` : NO_CHANGES[source.kind];

/**
 * Holds just what identifies a source. The turn's number and text and the commit's summary are
 * left out, so a reworded summary keeps the same key. The repository is part of a commit's key, so
 * the same hash in two repositories gives two sources.
 */
export function sourceKey(source: DiffSource) {
  if (source.kind === 'turn_at') return `turn_at:${source.seq}`;
  if (source.kind === 'commit') return `commit:${source.repo}:${source.sha}`;
  return source.kind;
}

export const sameSource = (a: DiffSource, b: DiffSource) => sourceKey(a) === sourceKey(b);

/**
 * The range names the commit but not its repository. Which repositories to show is decided by
 * sourceRepos.
 */
export function sourceQuery(source: DiffSource): DiffRange {
  if (source.kind === 'turn_at') return { scope: 'turn_at', seq: source.seq };
  if (source.kind === 'commit') return { scope: 'commit', commit: source.sha };
  return { scope: source.kind };
}

/** A commit belongs to one repository; every other source covers them all. */
export const sourceRepos = (source: DiffSource, repos: readonly string[]) =>
  repos.filter((repo) => source.kind !== 'commit' || repo === source.repo);

/**
 * The whole source is written, display texts included, so a label can be made from the parameter
 * without asking the hub.
 */
export const encodeSource = (source: DiffSource) => JSON.stringify(source);

/** A parameter that names no source stands for the uncommitted work. */
export function decodeSource(parameter = ''): DiffSource {
  // The parameter comes from a route and may hold anything, so its shape is checked before it is
  // used as a source. The fallback is the shared constant itself, not a copy.
  const value = jsonOf(parameter);
  return isSource(value) ? value : UNCOMMITTED;
}

/**
 * Only the types of the needed fields are checked: a `seq` of "4" is refused because it is a
 * string, while empty texts and additional fields pass.
 */
function isSource(value: unknown): value is DiffSource {
  const { kind, seq, n, text, repo, sha, summary } = recordOf(value);
  if (kind === 'turn_at') return typeof seq === 'number' && typeof n === 'number' && typeof text === 'string';
  if (kind === 'commit') return [repo, sha, summary].every((field) => typeof field === 'string');
  return kind === 'uncommitted' || kind === 'turn' || kind === 'branch';
}
