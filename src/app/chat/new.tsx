import { NewConversationScreen } from '@/chat/home/new-conversation-screen';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function NewConversation() {
  const { mode, project } = useRouteParams<never, 'mode' | 'project'>();
  return <NewConversationScreen mode={mode === 'channel' ? 'channel' : 'dm'} project={project} />;
}
