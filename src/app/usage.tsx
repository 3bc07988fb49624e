import { UsageScreen } from '@/account/usage/usage-screen';
import { TEST_BUILD } from '@/shell/test-build';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function Usage() {
  const { fixture, confirm } = useRouteParams<never, 'fixture' | 'confirm'>();
  return <UsageScreen fixture={TEST_BUILD && fixture === 'resets' ? { asking: confirm === '1' } : undefined} />;
}
