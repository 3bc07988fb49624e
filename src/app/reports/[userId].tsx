import { PersonReportScreen } from '@/code/reports/person-report-screen';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function PersonReport() {
  const { userId, range } = useRouteParams<'userId', 'range'>();
  return <PersonReportScreen userId={userId} askedRange={range} />;
}
