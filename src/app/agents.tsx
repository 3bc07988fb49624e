import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function Agents() {
  return <NotBuiltScreen title="Agents" />;
}
