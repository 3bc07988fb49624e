import { AgentScreen, agentView } from '@/agents/team/agent-screen';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function Agent() {
  const { id, tab } = useRouteParams<'id', 'tab'>();
  const view = agentView(tab);
  return <AgentScreen key={`${id}:${view ?? ''}`} id={id} tab={view} />;
}
