import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function Reports() {
  return <NotBuiltScreen title="Reports" />;
}
