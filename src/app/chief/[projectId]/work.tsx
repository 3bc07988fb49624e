import { ChiefWorkScreen } from '@/agents/chief/chief-work-screen';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function ChiefWork() {
  const { projectId } = useRouteParams<'projectId'>();
  return <ChiefWorkScreen projectId={projectId} />;
}
