import { useQuery } from '@tanstack/react-query';

import { threadCapabilitiesQuery } from '@/core/hub/threads/queries';
import { usageLimitsQuery } from '@/core/hub/usage/queries';
import type { Thread } from '@/core/session/thread';
import { runningAccount } from '@/data/models/runner-accounts';
import { cardFor } from '@/data/usage/limits-cards';
import { useFocused } from '@/ui/hooks/use-on-screen';

import { useMachineOf } from './use-machine-of';

/** How full the agent's context is, and how much of its login's plan is used. */
export function useMeters(thread: Thread) {
  const { data: reported } = useQuery(threadCapabilitiesQuery(thread.id));
  const { data: cards } = useQuery({ ...usageLimitsQuery, subscribed: useFocused() });
  const { machine_id, provider, account } = thread;
  // In a device's list the default login has a name, but the device reports its limits without one.
  const isDefault = runningAccount(useMachineOf(thread), provider, account)?.default;
  return {
    context: reported?.context ?? undefined,
    limits: reported?.limits ?? undefined,
    card: cardFor(cards, machine_id, provider, isDefault ? '' : account),
  };
}
