import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function Agent() {
  return <NotBuiltScreen title="Agent" />;
}
