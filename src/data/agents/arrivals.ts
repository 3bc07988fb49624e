/*
 * Recovers a manual run by comparing the agent's runs from before the call with a new read after
 * it.
 */
import type { QueryClient } from '@tanstack/react-query';

import type { Arrival } from '@/core/hub/changes/arrival';
import { knownOf } from '@/core/hub/changes/arrival';

import { customAgentHeartbeatQuery } from './queries';
import type { HeartbeatRun } from './records';

/** Finds a run that the person started, when the answer was lost. */
export function runArrival(client: QueryClient, agent: string): Arrival<HeartbeatRun, HeartbeatRun[]> {
  const log = customAgentHeartbeatQuery(agent);
  return {
    place: `runs of ${agent}`,
    known: async () => (await knownOf(client, log)).runs,
    async find(known) {
      // A staleTime of 0 forces a new read, as the cached list may date from before the run.
      const { runs } = await client.fetchQuery({ ...log, staleTime: 0 });
      // Runs are compared by id, since a new read may bring new objects. Scheduled runs that came
      // in meanwhile are passed over, and undefined means that no new manual run was found.
      return runs.find((run) => run.source === 'manual' && !known.some(({ id }) => id === run.id));
    },
  };
}
