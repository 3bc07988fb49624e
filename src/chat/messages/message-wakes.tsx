/*
 * Shows the wakes of agents that one message caused. The outer component decides from the chat and
 * the mentions whether to mount the inner one, which holds the query, so other messages cost no
 * subscription.
 */
import { useQuery } from '@tanstack/react-query';

import { WakeLines } from '@/common/people/wake-lines';
import type { Member } from '@/core/hub/people/records';
import { channelWakesQuery } from '@/data/agent-wakes/queries';
import { latestWakes, namesAgent } from '@/data/agent-wakes/shown-wakes';
import type { ChatMessage } from '@/data/chat/records';
import { useFocused } from '@/ui/hooks/use-on-screen';

interface MessageWakesProps {
  message: ChatMessage;
  members: Member[] | undefined;
  agentChat: boolean;
}

/** Only a message that may have woken an agent asks the hub. */
export const MessageWakes = ({ message, members, agentChat }: MessageWakesProps) =>
  (agentChat || namesAgent(message.mention_ids, members)) && <WakesOf message={message} />;

function WakesOf({ message: { id, channel_id } }: { message: ChatMessage }) {
  const { data = [] } = useQuery({
    ...channelWakesQuery(channel_id),
    subscribed: useFocused(),
    // The query takes only the channel, so its messages can share one answer, and each row picks
    // its own wakes from it.
    select: (wakes) => latestWakes(wakes, ({ message_id }) => message_id === id),
  });
  return <WakeLines wakes={data} />;
}
