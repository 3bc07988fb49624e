import { useLocalSearchParams } from 'expo-router';

import { ChiefChatScreen } from '@/agents/chief-chat/chief-chat-screen';

export default function ChiefChat() {
  const { projectId } = useLocalSearchParams<{ projectId: string }>();
  return <ChiefChatScreen projectId={projectId} />;
}
