import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function Archived() {
  return <NotBuiltScreen title="Archived" />;
}
