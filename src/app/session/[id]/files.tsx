import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function Files() {
  return <NotBuiltScreen title="Files" />;
}
