import { PlanScreen } from '@/account/plan/plan-screen';

export default function Plan() {
  return <PlanScreen />;
}
