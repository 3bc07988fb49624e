import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function MachineDevices() {
  return <NotBuiltScreen title="Devices" />;
}
