import type { MutationKey, QueryClient } from '@tanstack/react-query';

/**
 * What the mutations with this key were called with and have no answer to yet. A list that is read meanwhile may be
 * from before these changes, and would take back what the person sees already. So the list's query applies them to its
 * answer.
 */
export const callsUnderWay = <Call>(client: QueryClient, mutationKey: MutationKey) =>
  client
    .getMutationCache()
    .findAll({ mutationKey, status: 'pending' })
    .map(({ state }) => state.variables as Call);
