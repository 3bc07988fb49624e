export const AGENT_TABS = {
  overview: 'Overview',
  work: 'Working log',
  skills: 'Skills',
  memory: 'Memory',
  heartbeat: 'Heartbeat',
  cost: 'Cost',
  chats: 'Chats',
} as const;

/** What the address of an agent's page asks for. The overview is never named there. */
export function parseAgentSearch({ tab }: Record<string, unknown>): { tab?: keyof typeof AGENT_TABS } {
  const known = typeof tab === 'string' && tab !== 'overview' && Object.hasOwn(AGENT_TABS, tab);
  return known ? { tab: tab as keyof typeof AGENT_TABS } : {};
}
