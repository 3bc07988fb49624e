import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function Milestone() {
  return <NotBuiltScreen title="Milestone" />;
}
