import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function SignedIn() {
  return <NotBuiltScreen title="SignedIn" />;
}
