import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function DeviceVitals() {
  return <NotBuiltScreen title="Device vitals" />;
}
