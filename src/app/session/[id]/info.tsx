import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function Info() {
  return <NotBuiltScreen title="Session info" />;
}
