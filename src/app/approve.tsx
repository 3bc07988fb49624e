import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function Approve() {
  return <NotBuiltScreen title="Approve sign-in" />;
}
