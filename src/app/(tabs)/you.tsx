import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function You() {
  return <NotBuiltScreen title="More" />;
}
