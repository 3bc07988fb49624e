import { useQuery } from '@tanstack/react-query';

import { meQuery } from '@/core/hub/people/queries';
import { useFirstSteps } from '@/data/first-steps/use-first-steps';
import { whatsNewQuery } from '@/data/whats-new/queries';
import { useSettled } from '@/ui/hooks/use-settled';

import { useDayKnown } from './your-day-card';

/**
 * Whether the cards above the sessions know what they show. `needsKnown` says it for the card of the sessions that need
 * the person.
 */
export function useCardsKnown(sessionsKnown: boolean, needsKnown: boolean): boolean {
  const { known, done } = useFirstSteps();
  const answers = [
    needsKnown,
    useDayKnown(),
    // A company at work need not wait for what leads a new one.
    known || done.session,
    !useQuery(meQuery).isPending,
    !useQuery(whatsNewQuery).isPending,
  ];
  return useSettled(answers.every(Boolean), sessionsKnown);
}
