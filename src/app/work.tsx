import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function Work() {
  return <NotBuiltScreen title="Work" />;
}
