import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function SignIn() {
  return <NotBuiltScreen title="SignIn" />;
}
