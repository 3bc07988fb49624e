import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function Vitals() {
  return <NotBuiltScreen title="Vitals" />;
}
