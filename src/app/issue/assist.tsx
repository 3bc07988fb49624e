import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function IssueAssist() {
  return <NotBuiltScreen title="Draft an issue" />;
}
