import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function About() {
  return <NotBuiltScreen title="About" />;
}
