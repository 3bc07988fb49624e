// What the forms for new sessions and commits are filled with at first.
import type { Machine } from '@/core/hub/machine';
import type { Thread } from '@/core/session/thread';
import type { IssueRecord } from '@/data/issues/records';

const BRANCH_PREFIX = 'orvane/';
const LONGEST_COMMIT_LINE = 72;

/** The machine of the newest session that runs on one that is online; else any that is online; else the first. */
export function defaultMachine(
  machines: readonly Machine[],
  threads: readonly Pick<Thread, 'machine_id' | 'created_at'>[],
): Machine | undefined {
  const online = machines.filter((machine) => machine.online);
  let last = online[0] ?? machines[0];
  let lastAt = -Infinity;
  for (const { machine_id, created_at } of threads) {
    const at = Date.parse(created_at);
    const machine = at > lastAt && online.find(({ id }) => id === machine_id);
    if (machine) [last, lastAt] = [machine, at];
  }
  return last;
}

export const issueBranch = (ref?: string) => (ref ? BRANCH_PREFIX + ref.toLowerCase() : '');

export function issuePrompt({
  ref,
  title,
  description = '',
}: Pick<IssueRecord, 'ref' | 'title'> & { description?: string }) {
  const details = description.trim();
  return details ? `${ref}: ${title}\n\n${details}` : `${ref}: ${title}`;
}

/** A commit message made from the session's title, for when nobody has written one. */
export function commitSuggestion(title: string): string {
  const [line = ''] = title.trim().split('\n');
  if (line.length <= LONGEST_COMMIT_LINE) return line;
  return `${line.slice(0, LONGEST_COMMIT_LINE - 1).trimEnd()}…`;
}
