import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';

/** Every key of the wakes begins with it. */
export const AGENT_WAKES = 'agent-wakes';

export const agentWakeKeys = {
  channel: (id: string) => [AGENT_WAKES, 'channel', id],
  issue: (id: string) => [AGENT_WAKES, 'issue', id],
  /** Those of every pull request. */
  pulls: [AGENT_WAKES, 'pull'],
  pull: (id: string) => [AGENT_WAKES, 'pull', id],
} as const;

const at = (id: string) => ({ params: { path: { id } } });

export const channelWakesQuery = (channel: string) =>
  queryOptions({
    queryKey: agentWakeKeys.channel(channel),
    queryFn: async () => (await unwrap(api.GET('/channels/{id}/agent-wakes', at(channel)))).wakes,
  });

export const issueWakesQuery = (issue: string) =>
  queryOptions({
    queryKey: agentWakeKeys.issue(issue),
    queryFn: async () => (await unwrap(api.GET('/issues/{id}/agent-wakes', at(issue)))).wakes,
  });

/** Of a pull request that the hub keeps itself. */
export const pullWakesQuery = (pull: string) =>
  queryOptions({
    queryKey: agentWakeKeys.pull(pull),
    queryFn: async () => (await unwrap(api.GET('/orvane-pulls/{id}/agent-wakes', at(pull)))).wakes,
  });
