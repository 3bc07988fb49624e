import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function ProjectDesigns() {
  return <NotBuiltScreen title="Project" />;
}
