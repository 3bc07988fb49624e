import { GraphScreen } from '@/sessions/panels/graph/graph-screen';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function Graph() {
  const { id } = useRouteParams<'id'>();
  return <GraphScreen key={id} id={id} />;
}
