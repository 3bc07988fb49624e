import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function Usage() {
  return <NotBuiltScreen title="Usage" />;
}
