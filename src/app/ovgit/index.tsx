import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function OvGitHome() {
  return <NotBuiltScreen title="OvGit" />;
}
