import { TestDevicesScreen } from '@/agents/sharing/test-devices-screen';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function TestDevices() {
  const { machineId } = useRouteParams<'machineId'>();
  return <TestDevicesScreen machineId={machineId} />;
}
