import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function PlanScreen() {
  return <NotBuiltScreen title="Plan" />;
}
