import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function OvGitCompare() {
  return <NotBuiltScreen title="Compare" />;
}
