import { useQuery } from '@tanstack/react-query';

import type { AgentLooks } from '@/data/agents/looks';
import { agentLooks } from '@/data/agents/looks';
import { customAgentsQuery } from '@/data/agents/queries';

const LOOKS_FRESH_MS = 60_000;
const NO_LOOKS: AgentLooks = new Map();

/** How the company's agents are drawn. Empty until they are known: an agent then shows its initials. */
export function useAgentLooks(): AgentLooks {
  const { data } = useQuery({
    ...customAgentsQuery,
    refetchInterval: false,
    staleTime: LOOKS_FRESH_MS,
    retry: false,
    select: agentLooks,
  });
  return data ?? NO_LOOKS;
}
