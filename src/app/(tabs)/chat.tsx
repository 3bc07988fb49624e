import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function Chat() {
  return <NotBuiltScreen title="Chat" />;
}
