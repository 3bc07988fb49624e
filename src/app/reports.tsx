import { ReportsScreen } from '@/code/reports/reports-screen';

export default function Reports() {
  return <ReportsScreen />;
}
