import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function GettingStarted() {
  return <NotBuiltScreen title="Getting started" />;
}
