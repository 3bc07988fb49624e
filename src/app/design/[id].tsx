import { useRouteParams } from '@/ui/hooks/use-route-params';
import { DesignScreen } from '@/work/designs/design-screen';

export default function Design() {
  const { id } = useRouteParams<'id'>();
  return <DesignScreen designId={id} />;
}
