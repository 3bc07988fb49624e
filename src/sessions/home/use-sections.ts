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
  return useSteadyOrder(sessionSections(splitThreads(threads, dataUpdatedAt, order), heldByLimit), seen, isStale);
}
