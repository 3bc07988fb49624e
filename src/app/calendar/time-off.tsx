import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function TimeOffScreen() {
  return <NotBuiltScreen title="Time off" />;
}
