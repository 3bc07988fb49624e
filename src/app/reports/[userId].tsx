import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function ReportPerson() {
  return <NotBuiltScreen title="Report" />;
}
