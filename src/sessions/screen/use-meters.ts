import { useQuery } from '@tanstack/react-query';

import { machinesQuery, threadCapabilitiesQuery } from '@/core/hub/threads/queries';
import { usageLimitsQuery } from '@/core/hub/usage/queries';
import type { Thread } from '@/core/session/thread';
import { sessionCard } from '@/data/usage/limits-cards';
import { useFocused } from '@/ui/hooks/use-on-screen';

/** How full the agent's context is, and how much of its login's plan is used. */
export function useMeters(thread: Thread) {
  const { data: reported } = useQuery(threadCapabilitiesQuery(thread.id));
  const { data: cards } = useQuery({ ...usageLimitsQuery, subscribed: useFocused() });
  const { data: machines } = useQuery(machinesQuery);
  return {
    context: reported?.context ?? undefined,
    limits: reported?.limits ?? undefined,
    card: sessionCard(cards, machines, thread),
  };
}
