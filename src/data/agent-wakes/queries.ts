import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';

/** Every key of the wakes begins with it. */
export const AGENT_WAKES = 'agent-wakes';

export const agentWakeKeys = {
  channel: (id: string) => [AGENT_WAKES, 'channel', id],
  issue: (id: string) => [AGENT_WAKES, 'issue', id],
  /** The wakes of every pull request. */
  pulls: [AGENT_WAKES, 'pull'],
  pull: (id: string) => [AGENT_WAKES, 'pull', id],
} as const;

export const channelWakesQuery = (channel: string) =>
  queryOptions({
    queryKey: agentWakeKeys.channel(channel),
    queryFn: async () => (await unwrap(api.GET('/channels/{id}/agent-wakes', pathOf(channel)))).wakes,
  });

export const issueWakesQuery = (issue: string) =>
  queryOptions({
    queryKey: agentWakeKeys.issue(issue),
    queryFn: async () => (await unwrap(api.GET('/issues/{id}/agent-wakes', pathOf(issue)))).wakes,
  });

/** Of a pull request that the hub keeps itself. */
export const pullWakesQuery = (pull: string) =>
  queryOptions({
    queryKey: agentWakeKeys.pull(pull),
    queryFn: async () => (await unwrap(api.GET('/orvane-pulls/{id}/agent-wakes', pathOf(pull)))).wakes,
  });
