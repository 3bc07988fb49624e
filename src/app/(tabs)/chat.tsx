/*
 * Hands the q parameter of the route to the chat screen.
 */
import { ChatScreen } from '@/chat/home/chat-screen';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function Chat() {
  const { q } = useRouteParams<never, 'q'>();
  return <ChatScreen q={q} />;
}
