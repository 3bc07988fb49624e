import { useRouteParams } from '@/ui/hooks/use-route-params';
import { MilestoneScreen } from '@/work/milestones/milestone-screen';

export default function Milestone() {
  const { projectId, id } = useRouteParams<'projectId' | 'id'>();
  return <MilestoneScreen projectId={projectId} id={id} />;
}
