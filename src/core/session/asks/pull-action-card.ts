import type { PullActionCard } from '@/core/session/log/log-item';
import type { WireRecord } from '@/lib/wire-data';
import { numberOf, textOf, textsOf } from '@/lib/wire-data';

/** An agent's request to act on a pull request, from the data of its event. */
export const pullActionCard = (data: WireRecord): PullActionCard => ({
  actionId: textOf(data.action_id),
  pullId: textOf(data.pull_id),
  ...textsOf(data, 'action', 'repository', 'title', 'method', 'event', 'body', 'attribution', 'error', 'url'),
  number: numberOf(data.number),
  commitTitle: textOf(data.commit_title),
  deleteBranch: data.delete_branch === true,
  state: textOf(data.state) || 'asked',
});
