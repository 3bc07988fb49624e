import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function SessionDevice() {
  return <NotBuiltScreen title="Device" />;
}
