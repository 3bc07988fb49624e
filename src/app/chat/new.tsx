import { NotBuiltScreen } from '@/shell/not-built-screen';

export default function NewConversation() {
  return <NotBuiltScreen title="New conversation" />;
}
