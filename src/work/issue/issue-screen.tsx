/*
 * Finds the issue that a route names and draws it under a header with its menu. It prefers the
 * record it has read, then a copy from the lists, and shows an error or placeholders only when it
 * has neither.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query';

import { refreshKeys } from '@/core/hub/changes/use-change';
import { isGone } from '@/core/hub/client/api-error';
import { queryKeys } from '@/core/hub/query-keys';
import { issueActivityKey, issueByIdQuery, issueQuery, listedIssue } from '@/data/issues/queries';
import { useProject } from '@/data/projects/use-project';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Skeleton, SkeletonRows } from '@/ui/components/feedback/skeleton';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { ScrollPage } from '@/ui/components/pages/scroll-page';
import { useFocused } from '@/ui/hooks/use-on-screen';

import { IssueMenu } from './issue-menu';
import { IssuePage } from './issue-page';

export interface IssueScreenProps {
  projectId: string;
  /** The issue's id, or its number in the project: links to the hub's pages name it so. */
  issueId: string;
}

function useIssue({ projectId, issueId }: IssueScreenProps) {
  const client = useQueryClient();
  const subscribed = useFocused();
  // "42" is all digits and is read as a number; "a42" is read as an id. Both hooks are called on
  // every render, as React requires, and `enabled` lets only the fitting one fetch.
  const numbered = /^\d+$/.test(issueId);
  const byNumber = useQuery({ ...issueQuery(projectId, Number(issueId)), enabled: numbered, subscribed });
  const byId = useQuery({ ...issueByIdQuery(projectId, issueId), enabled: !numbered, subscribed });
  const read = numbered ? byNumber : byId;
  // The listed copy fills in while the issue loads or after a failed read. It is held back when
  // the error says the issue is gone, so a deleted issue does not live on from a list.
  return { read, issue: read.data ?? (isGone(read.error) ? undefined : listedIssue(client, projectId, issueId)) };
}

/** One issue: what it is, who works on it, and what was said about it. */
export function IssueScreen({ projectId, issueId }: IssueScreenProps) {
  const client = useQueryClient();
  const { read, issue } = useIssue({ projectId, issueId });
  const project = useProject(projectId);

  // Comments and activity are keyed by `issue.id` and not by the route's `issueId`, which may be a
  // number. Without an issue only the read itself is repeated.
  const refresh = () => [
    read.refetch(),
    issue && refreshKeys(client, [queryKeys.comments(issue.id), issueActivityKey(issue.id)]),
  ];

  // With a record at hand, a failed read goes to the page as `error` and the issue stays on
  // screen.
  return (
    <Screen>
      <ScreenHeader
        title={issue?.ref ?? 'Issue'}
        subtitle={project?.name}
        actions={<IssueMenu issue={issue} projectId={projectId} projectName={project?.name} />}
      />
      {issue ? (
        <IssuePage projectId={projectId} issue={issue} error={read.error} onRefresh={refresh} />
      ) : (
        <ScrollPage onRefresh={refresh}>{read.error ? <ErrorNotice error={read.error} /> : <Loading />}</ScrollPage>
      )}
    </Screen>
  );
}

const Loading = () => (
  <>
    <Skeleton width="80%" height={24} />
    <Skeleton width="40%" />
    <SkeletonRows rows={4} />
  </>
);
