import type { GitHubRemark, PullAction } from './records';

/** What happened to a pull request: on GitHub, or through the hub. */
export type TimelineEntry = { key: string; at: string } & (
  { kind: 'github'; entry: GitHubRemark } | { kind: 'orvane'; action: PullAction }
);

export const actionKey = ({ id }: Pick<PullAction, 'id'>) => `qv-${id}`;

/** One list of both, the oldest first. */
export function interleave(timeline: GitHubRemark[], actions: PullAction[]): TimelineEntry[] {
  const entries: TimelineEntry[] = [
    ...timeline.map((entry, at) => ({
      kind: 'github' as const,
      key: `gh-${entry.kind}-${at}`,
      at: entry.created_at,
      entry,
    })),
    ...actions.map((action) => ({
      kind: 'orvane' as const,
      key: actionKey(action),
      at: action.created_at,
      action,
    })),
  ];
  return entries.sort((a, b) => Date.parse(a.at) - Date.parse(b.at));
}
