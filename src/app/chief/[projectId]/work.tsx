import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function ChiefWork() {
  return <NotBuiltScreen title="Chief’s work" />;
}
