import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function NewIssue() {
  return <NotBuiltScreen title="New issue" />;
}
