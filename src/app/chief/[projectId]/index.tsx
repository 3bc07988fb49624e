import { ChiefChatScreen } from '@/agents/chief/chief-chat-screen';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function ChiefChat() {
  const { projectId } = useRouteParams<'projectId'>();
  return <ChiefChatScreen projectId={projectId} />;
}
