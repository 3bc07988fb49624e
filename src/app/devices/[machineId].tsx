import { MachineDevicesScreen } from '@/agents/live-device/machine-devices-screen';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function MachineDevices() {
  const { machineId } = useRouteParams<'machineId'>();
  return <MachineDevicesScreen machineId={machineId} />;
}
