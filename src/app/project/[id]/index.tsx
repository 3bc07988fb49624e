import { useRouteParams } from '@/ui/hooks/use-route-params';
import { ProjectScreen } from '@/work/projects/project-screen';

export default function ProjectIssues() {
  const { id } = useRouteParams<'id'>();
  return <ProjectScreen projectId={id} initial="issues" />;
}
