import type { QueryClient } from '@tanstack/react-query';

import type { Arrival } from '@/core/hub/changes/arrival';
import { ARRIVED } from '@/core/hub/changes/arrival';
import { useChange } from '@/core/hub/changes/use-change';
import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';

import { AGENT_WAKES } from './queries';
import type { AgentWake } from './records';

/** Lets a guest do what it was asked, with its own settings. Screens call it through `useUpgradeWake`. */
export const upgradeWake = (id: string, askText: string) =>
  unwrap(api.POST('/agent-wakes/{id}/upgrade', { ...pathOf(id), body: { ask_text: askText } }));

/** How to find out whether the agent has begun: by the list in which its wake stands. */
const upgradeArrival = (client: QueryClient, id: string): Arrival<void> => ({
  address: `wake ${id}`,
  known: () => null,
  async find() {
    const isIt = (wake: AgentWake) => wake.id === id;
    const lists = client.getQueriesData<AgentWake[]>({ queryKey: [AGENT_WAKES] });
    const [queryKey = [AGENT_WAKES]] = lists.find(([, wakes]) => wakes?.some(isIt)) ?? [];
    await client.refetchQueries({ queryKey }, { throwOnError: true });
    return client.getQueryData<AgentWake[]>(queryKey)?.find(isIt)?.upgraded ? ARRIVED : undefined;
  },
});

export const useUpgradeWake = ({ id, ask_text = '' }: Pick<AgentWake, 'id' | 'ask_text'>) =>
  useChange({
    run: (_call: void, client, once) => once(upgradeArrival(client, id), id, () => upgradeWake(id, ask_text)),
    failure: 'Not allowed',
    // The wake may be shown in several places.
    refresh: [[AGENT_WAKES]],
  });
