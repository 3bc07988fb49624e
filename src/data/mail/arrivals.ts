// How the hub is asked for what was made out of a mail when the answer was lost. The words can't be compared, as the
// hub chooses them.
import type { QueryClient } from '@tanstack/react-query';

import type { Arrival } from '@/core/hub/changes/arrival';
import { ARRIVED, lasting, nowSays } from '@/core/hub/changes/arrival';
import { issueArrival } from '@/data/issues/arrivals';

import { isLeaving } from './drafts';
import { mailDraftsQuery } from './queries';
import type { MailIssue } from './records';

export const mailIssueArrival = lasting(
  'issue from a mail',
  (client, project: string, title?: string): Arrival<MailIssue, string> => {
    const { address, known, find } = issueArrival(client, project, title);
    return {
      address,
      known,
      async find(since, signal) {
        const made = await find(since, signal);
        const [project_key = '', number] = made?.ref.split('-') ?? [];
        return made && { id: made.id, project_key, number: Number(number) };
      },
    };
  },
);

/** Whether a draft can be written, or is leaving or gone. */
export const stateArrival = (client: QueryClient, id: string, open: boolean) =>
  nowSays(client, mailDraftsQuery, (drafts) =>
    drafts.some((draft) => draft.id === id && !isLeaving(draft)) === open ? ARRIVED : undefined,
  );

/** It outlives the app: the person hears of a mail that was not sent. */
export const sendArrival = lasting('mail', (client, id: string) => ({
  ...stateArrival(client, id, false),
  address: `mail ${id}`,
}));
