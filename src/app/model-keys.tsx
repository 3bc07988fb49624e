import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function ModelKeys() {
  return <NotBuiltScreen title="Model keys" />;
}
