import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function ProjectPulls() {
  return <NotBuiltScreen title="Project" />;
}
