import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function Sessions() {
  return <NotBuiltScreen title="Sessions" />;
}
