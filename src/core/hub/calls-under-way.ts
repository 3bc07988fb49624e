import type { MutationKey, QueryClient } from '@tanstack/react-query';

/**
 * What the mutations with this key were called with, while they have no answer. A list that is read meanwhile may be from
 * before them, and must not take back what the person sees already: its query makes these changes to it.
 */
export const callsUnderWay = <Call>(client: QueryClient, mutationKey: MutationKey) =>
  client
    .getMutationCache()
    .findAll({ mutationKey, status: 'pending' })
    .map(({ state }) => state.variables as Call);
