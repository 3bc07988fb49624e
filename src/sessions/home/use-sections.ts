import type { UseQueryResult } from '@tanstack/react-query';

import type { SessionOrder } from '@/core/session/session-lists';
import { splitThreads } from '@/core/session/session-lists';
import type { Thread } from '@/core/session/thread';
import { useHeldBack } from '@/ui/hooks/use-held-back';
import { useSteadyOrder } from '@/ui/hooks/use-steady-order';

import type { NeedsYouResult } from './cards/use-needs-you';
import { sessionSections } from './home-sections';

/**
 * The sections of `threads`, as they were read at `dataUpdatedAt`. From when they are `seen`, nothing moves in them that
 * need not.
 */
export function useSections(
  threads: Thread[],
  { dataUpdatedAt, isStale }: Pick<UseQueryResult, 'dataUpdatedAt' | 'isStale'>,
  { limited, settled }: NeedsYouResult,
  seen: boolean,
  order?: SessionOrder,
) {
  const heldByLimit = useHeldBack(limited, settled, seen);
  const sections = sessionSections(splitThreads(threads, dataUpdatedAt, order), heldByLimit);
  const open = sections.filter(({ id }) => id !== 'settled');
  const putAway = sections.filter(({ id }) => id === 'settled');
  // With an order of its own: what is taken back from there stands where it was.
  return [...useSteadyOrder(open, seen, isStale), ...useSteadyOrder(putAway, seen, isStale)];
}
