import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function NewSession() {
  return <NotBuiltScreen title="New session" />;
}
