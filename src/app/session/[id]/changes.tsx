import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function Changes() {
  return <NotBuiltScreen title="Changes" />;
}
