import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function OvGitRepository() {
  return <NotBuiltScreen title="Repository" />;
}
