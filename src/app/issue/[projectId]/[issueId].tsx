import { useRouteParams } from '@/ui/hooks/use-route-params';
import { IssueScreen } from '@/work/issue/issue-screen';

export default function Issue() {
  const { projectId, issueId } = useRouteParams<'projectId' | 'issueId'>();
  return <IssueScreen projectId={projectId} issueId={issueId} />;
}
