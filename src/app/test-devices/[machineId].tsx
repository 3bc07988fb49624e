import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function TestDevicesScreen() {
  return <NotBuiltScreen title="Test devices" />;
}
