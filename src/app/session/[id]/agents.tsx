import { AgentsView } from '@/sessions/panels/agents/agents-screen';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function Agents() {
  const { id, agent, fixture } = useRouteParams<'id', 'agent' | 'fixture'>();
  return <AgentsView key={id} id={id} agent={agent} fixture={fixture} />;
}
