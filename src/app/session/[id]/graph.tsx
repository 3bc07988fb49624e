import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function Graph() {
  return <NotBuiltScreen title="Graph" />;
}
