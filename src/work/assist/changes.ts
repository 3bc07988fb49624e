import type { QueryClient } from '@tanstack/react-query';

import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { SENT_SURELY } from '@/core/hub/client/hub-client';
import { pathOf } from '@/core/hub/client/path-of';
import { queryKeys } from '@/core/hub/query-keys';
import { commentArrival } from '@/data/issues/arrivals';

import { forgetAssist } from './assist-drafts';
import { assistArrival, assistIssuesArrival, assistMessageArrival } from '@/data/assists/arrivals';
import { markAssistSent } from '@/data/assists/polling';
import { assistKeys } from '@/data/assists/queries';
import type { AssistCreateBody, AssistMessageBody, AssistStartBody, IssueAssistRecord } from '@/data/assists/records';

function show(assist: IssueAssistRecord, _call: unknown, client: QueryClient) {
  const queryKey = assistKeys.one(assist.id);
  // A read that is on its way would put back the older record, and that could end the polling.
  void client.cancelQueries({ queryKey });
  client.setQueryData(queryKey, assist);
}

/** The mark is set first. When the record is written, it decides whether to go on polling. */
function showSent(assist: IssueAssistRecord, call: unknown, client: QueryClient) {
  markAssistSent(assist.id);
  show(assist, call, client);
}

export const useStartIssueAssist = () =>
  useChange({
    send: ({ projectId, body }: { projectId: string; body: AssistStartBody }) =>
      api.POST('/projects/{id}/issue-assists', { ...pathOf(projectId), body }),
    arrival: (client, { projectId, body }) => assistArrival(client, projectId, body),
    failure: 'Assistant not started',
    onSuccess: showSent,
    refresh: [assistKeys.allRecent],
    wait: false,
  });

export const useSendIssueAssist = (id: string) =>
  useChange({
    send: (body: AssistMessageBody) => api.POST('/issue-assists/{id}/messages', { ...pathOf(id), body }),
    arrival: (client, body) => assistMessageArrival(client, id, body),
    failure: 'Not sent to the assistant',
    onSuccess: showSent,
  });

export const useStopIssueAssist = (id: string) =>
  useChange({
    send: () => api.POST('/issue-assists/{id}/stop', { ...pathOf(id), ...SENT_SURELY }),
    arrival: 'What has ended stays ended.',
    failure: 'Not stopped',
    onSuccess: show,
  });

export const useCreateFromAssist = (id: string, projectId: string) =>
  useChange({
    send: (body: AssistCreateBody) => api.POST('/issue-assists/{id}/issues', { ...pathOf(id), body }),
    arrival: (client, body) => assistIssuesArrival(client, id, projectId, body),
    failure: 'Not filed',
    refresh: [assistKeys.one(id), assistKeys.allRecent, queryKeys.issues(projectId)],
    wait: false,
  });

/** Nobody waits for the refresh. Otherwise the conversation would say that it is gone before its screen has closed. */
export const useDiscardAssist = (id: string) =>
  useChange({
    send: (commented: boolean) =>
      api.DELETE('/issue-assists/{id}', { params: { path: { id }, query: commented ? { commented } : {} } }),
    failure: 'Not discarded',
    onSuccess: () => forgetAssist(id),
    refresh: [assistKeys.one(id), assistKeys.allRecent],
    wait: false,
  });

/** The same from the list, where the change stays pending until the row has gone. */
export const useDiscardAnyAssist = () =>
  useChange({
    send: (id: string) => api.DELETE('/issue-assists/{id}', pathOf(id)),
    failure: 'Not discarded',
    onSuccess: (_answer, id) => forgetAssist(id),
    refresh: (id) => [assistKeys.one(id), assistKeys.allRecent],
  });

/** Comments on an issue that exists, and makes no new one. */
export const useCommentOn = (assistId: string) =>
  useChange({
    send: ({ issueId, body }: { issueId: string; body: string }) =>
      api.POST('/issues/{id}/comments', { ...pathOf(issueId), body: { body, assist_id: assistId } }),
    arrival: (client, { issueId, body }) => commentArrival(client, issueId, body),
    failure: 'Comment not posted',
    refresh: ({ issueId }) => [queryKeys.comments(issueId)],
    wait: false,
  });
