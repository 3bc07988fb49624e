import { SharedSessionScreen } from '@/sessions/shared/shared-session-screen';
import { useRouteParams } from '@/ui/hooks/use-route-params';

export default function SharedSession() {
  const { channelId, threadId } = useRouteParams<'channelId' | 'threadId'>();
  return <SharedSessionScreen channelId={channelId} threadId={threadId} />;
}
