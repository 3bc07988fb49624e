import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function Pull() {
  return <NotBuiltScreen title="Pull request" />;
}
