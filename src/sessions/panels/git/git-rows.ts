// What can be done next with a working copy, and the words for it.
import type { ThreadDiff } from '@/core/hub/threads/records';
import type { Thread, ThreadRepo } from '@/core/session/thread';
import type { OrvanePull } from '@/data/pulls/orvane/records';
import { counted } from '@/lib/counted';

export const GIT_TEXT = {
  nothing: 'Nothing to commit',
  drafted: 'A message is drafted for you',
  upToDate: 'Up to date with origin',
  noOrigin: 'No origin to push to',
  sync: 'Sync with origin',
  syncSub: 'Bring new commits in, then push yours',
  openPull: 'Open pull request',
  openPullSub: 'In Orvane, for review and merge',
  pullOnBranch: 'Needs a branch other than HEAD',
};

/**
 * A disabled row still carries a label, because the card shows it as the reason.
 */
interface GitRow {
  label: string;
  enabled: boolean;
  sub?: string;
}

/** When several steps can be taken, the first one here comes first. */
const STEPS = ['commit', 'push', 'pull'] as const;
export type GitStep = (typeof STEPS)[number];

export const commitLabel = (files: number) => `Commit ${counted(files, 'file')}`;

/**
 * Without an upstream the count is left out: the whole branch is to be published, even when
 * `ahead` is 0.
 */
export const pushLabel = (ahead: number, upstream: boolean) =>
  upstream ? `Push ${counted(ahead, 'commit')}` : 'Push branch';

/**
 * Works out the three steps independently, then picks the first enabled one in the order of STEPS.
 * One changed file on HEAD with two commits ahead enables commit and push but not pull, so
 * `primary` is commit. It is undefined when nothing can be done. Sync needs both an origin and an
 * upstream.
 */
export function gitRows({ files, branch, remote }: ThreadDiff, hasOpenPull: boolean) {
  const rows: Record<GitStep, GitRow> = {
    commit:
      files.length > 0
        ? { label: commitLabel(files.length), enabled: true, sub: GIT_TEXT.drafted }
        : { label: GIT_TEXT.nothing, enabled: false },
    push: pushRow(remote),
    pull:
      branch === '' || branch === 'HEAD'
        ? { label: GIT_TEXT.openPull, enabled: false, sub: GIT_TEXT.pullOnBranch }
        : { label: GIT_TEXT.openPull, enabled: !hasOpenPull, sub: GIT_TEXT.openPullSub },
  };
  return { ...rows, sync: remote.has_origin && remote.upstream, primary: STEPS.find((step) => rows[step].enabled) };
}

/**
 * The order matters: without an origin the other facts do not count, and `ahead` of 0 means up to
 * date only when there is an upstream to compare with.
 */
function pushRow({ has_origin, upstream, ahead }: ThreadDiff['remote']): GitRow {
  if (!has_origin) return { label: GIT_TEXT.noOrigin, enabled: false };
  if (upstream && ahead === 0) return { label: GIT_TEXT.upToDate, enabled: false };
  return { label: pushLabel(ahead, upstream), enabled: true };
}

/** The hub need not name the repository of a session that has only one. */
export const openPullOf = (pulls: OrvanePull[], { repos }: Thread, repo: string, branch: string) =>
  pulls.find(
    (pull) =>
      pull.state === 'open' && pull.head === branch && (pull.repo === repo || (pull.repo === '' && repos.length === 1)),
  );

/** "3 not committed · 2 ahead of origin" */
export function branchState({ files, remote: { ahead } }: ThreadDiff) {
  const work = files.length > 0 ? `${files.length} not committed` : 'Clean';
  return ahead > 0 ? `${work} · ${ahead} ahead of origin` : work;
}

export const pushedText = (branch: string) => `Pushed ${branch} to origin.`;

/**
 * Both halves join into one sentence, so the first must not end in a full stop: 0 pulled and
 * pushed gives "Up to date with origin, and yours went out."
 */
export const syncedText = ({ pulled, pushed }: { pulled: number; pushed: boolean }) =>
  (pulled === 0 ? GIT_TEXT.upToDate : `${counted(pulled, 'commit')} came in from origin`) +
  (pushed ? ', and yours went out.' : '.');

/**
 * Blank text becomes undefined, so a caller can tell "no message" by one check.
 */
export const readyMessage = (text: string) => text.trim() || undefined;

/**
 * The base recorded for the repository wins; an unknown repository or an empty base falls back to
 * `fallbackBase`.
 */
export const pullDraft = (title: string, repo: string, repos: ThreadRepo[], fallbackBase = '') => ({
  title,
  body: '',
  base: repos.find(({ name }) => name === repo)?.base || fallbackBase,
});

/**
 * Returns undefined for 0, so the caller can leave the notice out. The verb follows the count: "1
 * file is", "2 files are".
 */
export function uncommittedNote(files: number) {
  if (files === 0) return undefined;
  const those = `${counted(files, 'file')} ${files === 1 ? 'is' : 'are'}`;
  return `${those} not committed and will not be in it. Commit first to include them.`;
}
