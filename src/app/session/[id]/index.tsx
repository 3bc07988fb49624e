import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function Session() {
  return <NotBuiltScreen title="Session" />;
}
