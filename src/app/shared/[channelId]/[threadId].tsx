import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function SharedSession() {
  return <NotBuiltScreen title="Shared session" />;
}
