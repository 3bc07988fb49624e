import { DeviceVitalsScreen } from '@/agents/vitals/device-vitals-screen';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function DeviceVitals() {
  const { machineId } = useRouteParams<'machineId'>();
  return <DeviceVitalsScreen machineId={machineId} />;
}
