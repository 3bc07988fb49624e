import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function Design() {
  return <NotBuiltScreen title="Design" />;
}
