/*
 * Checks the decisions behind the git card without drawing anything: which step comes first, how
 * git's messages become advice, and how a sync is reported.
 */
import type { ThreadDiff } from '@/core/hub/threads/records';

import { explainGitError } from './git-advice';
import { gitRows, syncedText } from './git-rows';

/**
 * Remote fields sit flat beside the rest, so a case names only what differs from a clean, pushed
 * main branch.
 */
interface Copy extends Partial<ThreadDiff['remote']> {
  files?: number;
  branch?: string;
  pull?: boolean;
}

// The columns after the facts are the primary step's label, the push row's label and whether sync
// is offered.
test.each<[Copy, string | undefined, string, boolean]>([
  [{ files: 1, branch: 'HEAD', ahead: 2 }, 'Commit 1 file', 'Push 2 commits', true],
  [{ upstream: false }, 'Push branch', 'Push branch', false],
  [{ ahead: 1 }, 'Push 1 commit', 'Push 1 commit', true],
  [{}, 'Open pull request', 'Up to date with origin', true],
  [{ pull: true }, undefined, 'Up to date with origin', true],
  [{ has_origin: false, branch: 'HEAD' }, undefined, 'No origin to push to', false],
  [{ branch: '' }, undefined, 'Up to date with origin', true],
])('with %j the next step is %p', ({ files = 0, branch = 'main', pull = false, ...remote }, next, push, sync) => {
  // `fill` repeats one shared object, which is enough because only the number of files matters.
  const diff = { diff: '', truncated: false, branch, files: Array(files).fill({ path: 'a', status: 'added' }) };
  const rows = gitRows({ ...diff, remote: { has_origin: true, upstream: true, ahead: 0, ...remote } }, pull);
  expect([rows.primary && rows[rows.primary].label, rows.push.label, rows.sync]).toEqual([next, push, sync]);
});

// The first message matches two entries, and the earlier one wins. The last lacks the brackets of
// "[rejected]", so it passes through unchanged.
test.each([
  ['! [rejected] main, after a conflict', 'Sync first'],
  ['Merge CONFLICT in a.c', 'found a conflict'],
  ['remote: HTTP 403', 'Origin refused'],
  ['Rejected by the hook', 'Rejected by the hook'],
])('“%s” reads “%s”', (message, advice) => expect(explainGitError(message)).toContain(advice));

test('a sync tells what came in and what went out', () => {
  expect(syncedText({ pulled: 1, pushed: true })).toBe('1 commit came in from origin, and yours went out.');
  expect(syncedText({ pulled: 0, pushed: false })).toBe('Up to date with origin.');
});
