import { OvGitCompareScreen } from '@/code/repositories/compare-screen';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function OvGitCompare() {
  const { id = '' } = useRouteParams<never, 'id'>();
  return <OvGitCompareScreen id={id} />;
}
