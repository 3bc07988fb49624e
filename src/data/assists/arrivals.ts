// How the hub is asked for a message to the issue assistant, or for issues made out of its drafts, when the answer was
// lost.

import type { Arrival } from '@/core/hub/changes/arrival';
import { lasting, newIn } from '@/core/hub/changes/arrival';
import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { fetchIssues } from '@/data/issues/queries';

import { issueAssistQuery, recentIssueAssistsQuery } from './queries';
import type { AssistCreateBody, AssistCreateResult, AssistMessageBody, IssueAssistRecord } from './records';

/**
 * Asks the hub itself and not the cache, whose copy may be older than the send.
 */
const readAssist = (id: string, signal?: AbortSignal) =>
  unwrap(api.GET('/issue-assists/{id}', { ...pathOf(id), signal }));

/**
 * A new assist is told by its opening message: messages come oldest first, so the first one is the
 * text that started it.
 */
export const assistArrival = lasting('assist', (client, project: string, { text }: AssistMessageBody) =>
  newIn(client, recentIssueAssistsQuery(project), ({ messages }) => messages[0]?.text === text),
);

export const assistMessageArrival = lasting(
  'message to an assist',
  (client, id: string, { text }: AssistMessageBody): Arrival<IssueAssistRecord, number> => ({
    address: `assist ${id}`,
    // The last message has the highest `seq`; an empty conversation gives 0. It has to be taken
    // before the send, or the new message would count as known.
    known: async () => (await client.ensureQueryData(issueAssistQuery(id))).messages.at(-1)?.seq ?? 0,
    async find(last, signal) {
      const assist = await readAssist(id, signal);
      // With 4 as the last known, a person's message with `seq` 5 and this text is the one sent.
      // The same words at 3 are an earlier message, and the assistant's own are passed over.
      const isThere = assist.messages.some((one) => one.seq > last && one.role === 'person' && one.text === text);
      return isThere ? assist : undefined;
    },
  }),
);

/** The record of the conversation names the issues that were made, by their short names. */
export const assistIssuesArrival = lasting(
  'issues of an assist',
  (
    client,
    id: string,
    project: string,
    { drafts }: AssistCreateBody,
  ): Arrival<{ results: AssistCreateResult[] }, string[]> => ({
    address: `issues of assist ${id}`,
    // The short names that were there before the send; whatever is added to them later was made by
    // it.
    known: async () => (await client.ensureQueryData(issueAssistQuery(id))).created.map(({ ref }) => ref),
    async find(known, signal) {
      const { created } = await readAssist(id, signal);
      const made = created.filter(({ ref }) => !known.includes(ref));
      // No new name means that the request has not arrived, as far as the record shows.
      if (made.length === 0) return undefined;
      const find = async ({ key, title }: AssistCreateBody['drafts'][number]): Promise<AssistCreateResult> => {
        const { issues } = await fetchIssues(project, { q: title }, { signal });
        // The search may return similar titles, so the title must be equal. The name must be new
        // too, or an older issue with the same title would be taken.
        const issue = issues.find((one) => one.title === title && made.some(({ ref }) => ref === one.ref));
        // A draft without a match gets an error under its own key, and the others keep their
        // results.
        return issue ? { key, issue } : { key, error: 'The issue could not be saved. Try again.' };
      };
      // The results stay in the order of the drafts. One search that fails makes the whole lookup
      // fail.
      return { results: await Promise.all(drafts.map(find)) };
    },
  }),
);
