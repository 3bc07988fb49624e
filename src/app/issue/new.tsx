import { useRouteParams } from '@/ui/hooks/use-route-params';
import { NewIssueScreen } from '@/work/issues/new-issue-screen';

export default function NewIssue() {
  const { project, milestone } = useRouteParams<never, 'project' | 'milestone'>();
  return <NewIssueScreen projectParam={project} milestoneParam={milestone} />;
}
