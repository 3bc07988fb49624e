import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function ProjectMilestones() {
  return <NotBuiltScreen title="Project" />;
}
