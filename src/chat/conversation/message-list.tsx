// The list that a conversation and a thread share, with the menu of its messages.
import type { ReactElement } from 'react';
import { createContext, use, useState } from 'react';

import { MessageActions } from '@/chat/messages/message-actions';
import { messageHeight } from '@/chat/messages/message-height';
import type { MessageRowProps } from '@/chat/messages/message-row';
import { MessageRow } from '@/chat/messages/message-row';
import { useReactTo } from '@/chat/messages/react-to';
import type { Member, MeRecord } from '@/core/hub/people/records';
import type { ChatMessage } from '@/data/chat/records';
import type { ConversationListProps } from '@/ui/components/conversation/conversation-list';
import { ConversationList } from '@/ui/components/conversation/conversation-list';

import type { ChatRow } from './chat-rows';
import { DAY_HEIGHT, DaySeparator, UNREAD_HEIGHT, UnreadLine } from './separators';

/**
 * A row of the list. A "block" is something that the screen puts among the messages, such as the start of the
 * conversation.
 */
export type ListedRow = ChatRow | { kind: 'block'; key: string; view: ReactElement };

/** Who reads and writes in a conversation. */
export interface People {
  viewer: MeRecord;
  members: Member[] | undefined;
  /** Of one person with one agent. */
  agentChat: boolean;
}

/**
 * `draw` is left out because `MessageList` sets its own. The other list props pass through to
 * `ConversationList`.
 */
interface MessageListProps extends People, Omit<ConversationListProps<ListedRow>, 'draw'> {
  channelId: string;
  /**
   * Left out, as in a thread, it gives neither the rows nor the message menu a way to open one.
   */
  onOpenThread?: (message: ChatMessage) => void;
}

/**
 * Holds what all message rows have in common. `draw` is given nothing but the row, so the rest has
 * to reach `ListedMessage` this way.
 */
const AroundMessages = createContext<Omit<MessageRowProps, 'message' | 'continued'> | null>(null);

/**
 * A long press puts a message into `held`, which hands it to `MessageActions`, and closing the
 * menu clears it again. A `ref` set by the caller arrives as an ordinary prop and goes on to
 * `ConversationList` within `list`.
 */
export function MessageList({ channelId, viewer, members, agentChat, onOpenThread, ...list }: MessageListProps) {
  const [held, setHeld] = useState<ChatMessage>();
  const viewerId = viewer.user.id;
  const onReact = useReactTo(channelId, viewerId);
  return (
    <>
      <AroundMessages value={{ members, viewerId, agentChat, onOpenThread, onReact, onLongPress: setHeld }}>
        <ConversationList {...list} draw={draw} height={height} />
      </AroundMessages>
      <MessageActions
        message={held}
        channelId={channelId}
        viewer={viewer}
        members={members}
        onClose={() => setHeld(undefined)}
        onReply={onOpenThread}
      />
    </>
  );
}

/**
 * Standing outside the component, this keeps the same identity from render to render. It can
 * therefore use nothing from `MessageList` directly.
 */
function draw(row: ListedRow) {
  switch (row.kind) {
    case 'message':
      return <ListedMessage message={row.message} continued={row.continued} />;
    case 'day':
      return <DaySeparator label={row.label} />;
    case 'unread':
      return <UnreadLine count={row.count} />;
    case 'block':
      return row.view;
  }
}

/**
 * Has to agree with `draw`: a change to how a kind of row looks needs the matching change to its
 * height here.
 */
function height(row: ListedRow) {
  switch (row.kind) {
    case 'message':
      return messageHeight(row.message, row.continued);
    case 'day':
      return DAY_HEIGHT;
    case 'unread':
      return UNREAD_HEIGHT;
    case 'block':
      // A block can hold any view, so no height can be given for it beforehand.
      return undefined;
  }
}

function ListedMessage(own: Pick<MessageRowProps, 'message' | 'continued'>) {
  const around = use(AroundMessages);
  // Outside the provider the context is null, and the row draws nothing.
  return around && <MessageRow {...around} {...own} />;
}
