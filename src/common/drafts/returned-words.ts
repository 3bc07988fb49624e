// What was being sent when the app ended is in its box again, although it may have arrived. The hub is asked, and what it has
// leaves the box (`take-out.ts`). The person hears of the rest, as the box may not be on the screen.
import { useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';

import type { Post } from '@/core/hub/changes/posts';
import { takeUpLeftPosts } from '@/core/hub/changes/posts';
import { projectArrival } from '@/core/hub/projects/changes';
import { useShownPlace } from '@/core/hub/shown-place';
import { messageArrival } from '@/core/hub/threads/arrivals';
import { assistArrival } from '@/data/assists/arrivals';
import { eventArrival } from '@/data/calendar/arrivals';
import { channelArrival } from '@/data/chat/arrivals';
import { chiefMessageArrival } from '@/data/chief/arrivals';
import { commentArrival } from '@/data/issues/arrivals';
import { sendArrival } from '@/data/mail/arrivals';
import { actionArrival } from '@/data/pulls/github/arrivals';
import { pullArrival } from '@/data/pulls/orvane/changes';
import { sideArrival } from '@/data/sessions/changes';
import { showToast } from '@/ui/components/feedback/toasts';

import { ownDrawer } from './draft-store';
import './take-out';

/** One of each module with lasting arrivals. A module names its kinds when it is first used. */
const loadKinds = () => [
  ...[messageArrival, projectArrival, assistArrival, eventArrival, channelArrival, chiefMessageArrival],
  ...[commentArrival, sendArrival, actionArrival, pullArrival, sideArrival],
];

/** Runs while somebody is signed in, whatever screen is open: what waits in a session's queue may have the same words. */
export function ReturnedWords() {
  const client = useQueryClient();
  const place = useShownPlace();
  useEffect(() => {
    if (!place) return;
    for (const post of takeUpLeftPosts(client, loadKinds)) {
      void post.outcome.then((answer) => answer === undefined && tellLost(post));
      post.ask().catch(() => {});
    }
  }, [client, place]);
  return null;
}

function tellLost({ awaited, record: { origin } }: Post) {
  // The person may be sending the words again.
  const goesAgain = awaited || (origin && ownDrawer().content.getState().sending.includes(origin.key));
  const text = origin && firstText(origin.sent);
  if (text && !goesAgain) showToast(`Not sent: “${text}”`, 'danger');
}

/** Of a draft or a form. */
const firstText = (sent: object): string | undefined =>
  Object.values('words' in sent ? sent.words! : sent).find((value) => typeof value === 'string' && value !== '');
