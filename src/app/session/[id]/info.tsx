import { SessionInfo } from '@/sessions/panels/info/info-screen';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function Info() {
  const { id, sheet, repo } = useRouteParams<'id', 'sheet' | 'repo'>();
  return <SessionInfo key={id} id={id} sheet={sheet} wantedRepo={repo} />;
}
