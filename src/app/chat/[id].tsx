import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function Conversation() {
  return <NotBuiltScreen title="Conversation" />;
}
