import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';

import { meQuery } from '@/core/hub/people/queries';
import { useFirstSteps } from '@/data/first-steps/use-first-steps';
import { whatsNewQuery } from '@/data/whats-new/queries';

const LONGEST_WAIT_MS = 1000;

/**
 * Whether the cards above the sessions know what they show. Until then the sessions wait, for a moment at most: a card
 * that came later would move them from under the finger.
 */
export function useCardsKnown(sessionsKnown: boolean): boolean {
  const answers = [useFirstSteps().known, !useQuery(meQuery).isPending, !useQuery(whatsNewQuery).isPending];
  const [known, setKnown] = useState(false);
  if (!known && answers.every(Boolean)) setKnown(true);

  useEffect(() => {
    if (known || !sessionsKnown) return;
    const timer = setTimeout(() => setKnown(true), LONGEST_WAIT_MS);
    return () => clearTimeout(timer);
  }, [known, sessionsKnown]);
  return known;
}
