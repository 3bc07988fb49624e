import { api } from '@/core/hub/client/api';
import { hubListQuery } from '@/core/hub/client/hub-query';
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
  hubListQuery(agentWakeKeys.channel(channel), 'wakes', () => api.GET('/channels/{id}/agent-wakes', pathOf(channel)));

export const issueWakesQuery = (issue: string) =>
  hubListQuery(agentWakeKeys.issue(issue), 'wakes', () => api.GET('/issues/{id}/agent-wakes', pathOf(issue)));

/** Of a pull request that the hub keeps itself. */
export const pullWakesQuery = (pull: string) =>
  hubListQuery(agentWakeKeys.pull(pull), 'wakes', () => api.GET('/orvane-pulls/{id}/agent-wakes', pathOf(pull)));
