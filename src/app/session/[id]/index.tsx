import { SessionView } from '@/sessions/screen/session-screen';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function Session() {
  const params = useRouteParams<'id', 'at' | 'sheet' | 'chief' | 'fixture'>();
  return <SessionView key={params.id} {...params} />;
}
