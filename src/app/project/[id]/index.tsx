import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function ProjectIssues() {
  return <NotBuiltScreen title="Project" />;
}
