import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function AccountScreen() {
  return <NotBuiltScreen title="Account" />;
}
