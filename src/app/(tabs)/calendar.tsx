import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function CalendarScreen() {
  return <NotBuiltScreen title="Calendar" />;
}
