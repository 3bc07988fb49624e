/*
 * Sends the answer to an automation's question or the read mark of a digest, then refreshes all
 * that is cached under the automation keys. Each change also says how to tell from a list that it
 * arrived: the entry is no longer in it.
 */
import { hashKey } from '@tanstack/react-query';

import { ARRIVED, nowSays } from '@/core/hub/changes/arrival';
import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';

import { automationKeys, automationQuestionsQuery, digestsQuery } from './queries';
import type { AutomationQuestion } from './records';

interface QuestionAnswer {
  runId: string;
  /**
   * Matched by hash and not by identity, so an equal step from a later read still counts as the
   * same. The run alone is not enough to match a question.
   */
  step: AutomationQuestion['step'];
  choice: string;
}

export const useAnswerQuestion = () =>
  useChange({
    send: ({ runId, step, choice }: QuestionAnswer) =>
      api.POST('/automation-runs/{id}/answer', { ...pathOf(runId), body: { step, choice } }),
    // An answer that has arrived takes the question out of the list of those that wait.
    arrival: (client, { runId, step }) =>
      nowSays(client, automationQuestionsQuery, (waiting) =>
        waiting.some((one) => one.run_id === runId && hashKey([one.step]) === hashKey([step])) ? undefined : ARRIVED,
      ),
    failure: 'Not answered',
    refresh: [automationKeys.all],
  });

export const useReadDigest = () =>
  useChange({
    send: (runId: string) => api.POST('/digests/{run_id}/read', { params: { path: { run_id: runId } } }),
    arrival: (client, runId) =>
      nowSays(client, digestsQuery, ({ inbox }) => (inbox.some((one) => one.run_id === runId) ? undefined : ARRIVED)),
    refresh: [automationKeys.all],
  });
