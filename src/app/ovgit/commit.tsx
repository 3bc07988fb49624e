import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function OvGitCommit() {
  return <NotBuiltScreen title="Commit" />;
}
