import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function Issue() {
  return <NotBuiltScreen title="Issue" />;
}
