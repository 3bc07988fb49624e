import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';

import { meQuery } from '@/core/hub/people/queries';
import { useFirstSteps } from '@/data/first-steps/use-first-steps';
import { whatsNewQuery } from '@/data/whats-new/queries';
import { useSettled } from '@/ui/hooks/use-settled';

import { firstReads } from '../first-reads';
import { useDayKnown } from './your-day-card';

/**
 * Whether the cards above the sessions know what they show. `needsKnown` says it for the card of the sessions that need
 * the person.
 */
export function useCardsKnown(sessionsKnown: boolean, needsKnown: boolean): boolean {
  const client = useQueryClient();
  // After a sign-in nobody has asked yet. The screens would ask in the order in which their parts are drawn.
  useState(() => void firstReads(client));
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
