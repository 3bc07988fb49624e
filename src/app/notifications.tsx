import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function Notifications() {
  return <NotBuiltScreen title="Notifications" />;
}
