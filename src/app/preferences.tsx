import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function Preferences() {
  return <NotBuiltScreen title="Preferences" />;
}
