import { ConversationScreen } from '@/chat/conversation/conversation-screen';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function Conversation() {
  const { id, thread, members } = useRouteParams<'id', 'thread' | 'members'>();
  return <ConversationScreen key={id} id={id} thread={thread} showMembers={members === '1'} />;
}
