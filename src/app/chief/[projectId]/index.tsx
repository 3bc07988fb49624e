import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function ChiefChat() {
  return <NotBuiltScreen title="Chief" />;
}
