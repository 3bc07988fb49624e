import { useQuery } from '@tanstack/react-query';

import { meQuery } from '@/core/hub/people/queries';
import { useFirstSteps } from '@/data/first-steps/use-first-steps';
import { whatsNewQuery } from '@/data/whats-new/queries';
import { useSettled } from '@/ui/hooks/use-settled';

import { useDayKnown } from './your-day-card';

/**
 * Whether the cards above the sessions know what they show. `reasonsKnown` says it for the card of the sessions that
 * need the person.
 */
export function useCardsKnown(sessionsKnown: boolean, reasonsKnown: boolean): boolean {
  const answers = [
    reasonsKnown,
    useDayKnown(),
    useFirstSteps().known,
    !useQuery(meQuery).isPending,
    !useQuery(whatsNewQuery).isPending,
  ];
  return useSettled(answers.every(Boolean), sessionsKnown);
}
