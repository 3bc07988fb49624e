// How the hub is asked for what was made out of a mail when the answer was lost. The words can't be compared, as the
// hub chooses them.
import type { QueryClient } from '@tanstack/react-query';

import type { Arrival } from '@/core/hub/changes/arrival';
import { ARRIVED } from '@/core/hub/changes/arrival';
import { postArrival } from '@/data/chat/arrivals';
import { issueArrival } from '@/data/issues/arrivals';

import type { MailIssue } from './records';

export function mailIssueArrival(client: QueryClient, project: string, title?: string): Arrival<MailIssue, string> {
  const { place, known, find } = issueArrival(client, project, title);
  return {
    place,
    known,
    async find(since, signal) {
      const made = await find(since, signal);
      const [project_key = '', number] = made?.ref.split('-') ?? [];
      return made && { id: made.id, project_key, number: Number(number) };
    },
  };
}

export function mailShareArrival(client: QueryClient, channel: string): Arrival<void, string> {
  const { place, known, find } = postArrival(client, channel, () => true);
  return { place, known, find: async (since, signal) => ((await find(since, signal)) ? ARRIVED : undefined) };
}
