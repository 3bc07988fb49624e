import { VitalsListScreen } from '@/agents/vitals/vitals-list-screen';

export default function Vitals() {
  return <VitalsListScreen />;
}
