import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function OvGitFile() {
  return <NotBuiltScreen title="File" />;
}
