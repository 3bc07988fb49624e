import { SessionDeviceScreen } from '@/agents/live-device/session-device-screen';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function SessionDevice() {
  const { id } = useRouteParams<'id'>();
  return <SessionDeviceScreen id={id} />;
}
