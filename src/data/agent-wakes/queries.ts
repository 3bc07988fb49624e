/** Every key of the wakes begins with it. */
export const AGENT_WAKES = 'agent-wakes';

export const agentWakeKeys = {
  channel: (id: string) => [AGENT_WAKES, 'channel', id],
  issue: (id: string) => [AGENT_WAKES, 'issue', id],
  /** Those of every pull request. */
  pulls: [AGENT_WAKES, 'pull'],
  pull: (id: string) => [AGENT_WAKES, 'pull', id],
} as const;

export const issueActivityKey = (issue: string) => ['issue-activity', issue];
