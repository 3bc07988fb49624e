import type { WireRecord } from '@/lib/wire-data';
import { numberOf, textOf } from '@/lib/wire-data';

import type { PullActionCard } from '@/core/session/log/log-item';

/** An agent's request to act on a pull request, from the data of its event. */
export const pullActionCard = (data: WireRecord): PullActionCard => ({
  actionId: textOf(data.action_id),
  action: textOf(data.action),
  pullId: textOf(data.pull_id),
  repository: textOf(data.repository),
  number: numberOf(data.number),
  title: textOf(data.title),
  method: textOf(data.method),
  event: textOf(data.event),
  commitTitle: textOf(data.commit_title),
  body: textOf(data.body),
  deleteBranch: data.delete_branch === true,
  attribution: textOf(data.attribution),
  state: textOf(data.state) || 'asked',
  error: textOf(data.error),
  url: textOf(data.url),
});
