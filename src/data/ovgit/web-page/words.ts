// What OvGit's pages on the web say beyond the phone's screens.
import type { IconName } from '@/ui/components/marks/icon-paths';

import { splitVia } from '../words';

/**
 * A kind without an entry, such as "wiki.edited", gives undefined despite the declared type, so
 * whoever reads this needs an icon to fall back on.
 */
export const ACTIVITY_ICONS: Record<string, IconName> = {
  push: 'push',
  'branch.created': 'branch',
  'branch.deleted': 'trash',
  'tag.created': 'tag',
  'tag.deleted': 'trash',
  'pull.opened': 'pullRequest',
  'pull.merged': 'pullRequest',
  'pull.closed': 'close',
  release: 'tag',
};

export const MERGE_METHODS = [
  { id: 'merge', label: 'Merge commit', hint: 'Keeps every commit and adds a merge commit.' },
  { id: 'squash', label: 'Squash', hint: 'One commit with all the changes.' },
  { id: 'rebase', label: 'Rebase', hint: 'Its commits, one by one, on top of the base.' },
  { id: 'fast-forward', label: 'Fast-forward', hint: 'Only when the base has nothing new.' },
] as const;

export const CHECK_WORDS = { pending: 'Running', success: 'Passed', failure: 'Failed', error: 'Error' } as const;

type CheckCounts = Record<'passed' | 'failed' | 'pending', number>;

/**
 * The order of the list is the ranking: one failure outweighs everything else, and "passed" needs
 * both other counts at zero. With all three at zero the state is "none".
 */
export const checksState = (counts: CheckCounts) =>
  (['failed', 'pending', 'passed'] as const).find((state) => counts[state] > 0) ?? 'none';

export function checksSummary({ passed, failed, pending }: CheckCounts): string {
  // A count of zero leaves `false` here, which the filter below removes: 3, 0 and 2 give "Checks:
  // 3 passed, 2 running".
  const parts = [
    passed > 0 && `${passed} passed`,
    failed > 0 && `${failed} failing`,
    pending > 0 && `${pending} running`,
  ];
  return `Checks: ${parts.filter(Boolean).join(', ')}`;
}

export const cloneCommand = (address: string) => `git clone ${address}`;

/** What a push came through. */
export function viaWords(via: string): string {
  const { kind, value } = splitVia(via);
  if (kind === 'agent') return "a session's agent";
  return kind === 'token' || kind === 'device' ? `${kind} ${value}` : via;
}

/**
 * Only a prefix at the very start goes, so "refs/heads/a/b" keeps its own slash as "a/b", and a
 * bare "main" stays as it is.
 */
export const refName = (ref: string) => ref.replace(/^refs\/(heads|tags)\//, '');
