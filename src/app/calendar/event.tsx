import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function EventScreen() {
  return <NotBuiltScreen title="Event" />;
}
