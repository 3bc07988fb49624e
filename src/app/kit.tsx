import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function Kit() {
  return <NotBuiltScreen title="Kit" />;
}
