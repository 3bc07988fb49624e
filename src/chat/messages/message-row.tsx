import { memo, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { MessageFiles } from '@/common/files/message-files';
import { AgentAuthorFace, AgentAuthorName } from '@/common/people/agent-author';
import { agentByline } from '@/common/people/agent-byline';
import { personName } from '@/core/hub/people/names';
import type { Member } from '@/core/hub/people/records';
import { formatTime } from '@/core/hub/time-words';
import { editedByLine } from '@/data/chat/edited-by-line';
import type { ChatMessage } from '@/data/chat/records';
import { counted } from '@/lib/counted';
import { spoken } from '@/lib/spoken';
import { Press } from '@/ui/components/keys/press';
import { touchSlop } from '@/ui/components/keys/touch-slop';
import { Avatar } from '@/ui/components/marks/avatar';
import { Icon } from '@/ui/components/marks/icon';
import { Aside, Caption, Txt } from '@/ui/components/text/txt';
import { HoldContext } from '@/ui/richtext/selectable';
import { FONT, ICON, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { ChatCard } from './chat-card';
import { MessageBody } from './message-body';
import { MessageWakes } from './message-wakes';
import type { ReactTo } from './react-to';
import { ReactionChips } from './reaction-chips';
import type { ShownMessage } from './sending-messages';

const AVATAR = 36;
/** The width of all that stands beside the words of a message. */
export const MESSAGE_MARGINS = 2 * SPACE.lg + AVATAR + SPACE.md;
const PILL_HEIGHT = 28;
const LONG_PRESS_MS = 320;

export const repliesText = (count: number) => counted(count, 'reply', 'replies');

export interface MessageRowProps {
  message: ShownMessage;
  members: Member[] | undefined;
  viewerId: string;
  /** The message has no head of its own: it belongs to the one above. */
  continued: boolean;
  onLongPress: (message: ChatMessage) => void;
  /** Missing within a thread. */
  onOpenThread?: (message: ChatMessage) => void;
  onReact: ReactTo;
  /** In a direct conversation with an agent every message may have woken it. */
  agentChat?: boolean;
}

/** Memoised by hand: a new message must leave the other rows at rest. */
export const MessageRow = memo(function MessageRow({
  message,
  members,
  viewerId,
  continued,
  onLongPress,
  onOpenThread,
  onReact,
  agentChat = false,
}: MessageRowProps) {
  const { c } = useTheme();
  const { id, author_id, via, deleted, sending } = message;
  const byline = agentByline(message, members);
  const author = byline?.name ?? personName(members, author_id) ?? '';
  const time = formatTime(message.created_at);
  const own = author_id === viewerId && !byline;
  const mentioned = !deleted && !own && message.mention_ids.includes(viewerId);
  const hold = sending ? undefined : () => onLongPress(message);
  const sentAt = (
    <Txt variant="caption" tone={mentioned ? 'muted' : 'faint'} style={styles.time}>
      {time}
    </Txt>
  );

  return (
    <Press
      testID={`message-${id}`}
      // For screen readers a group, not a button: the message holds links and keys of its own.
      role="group"
      accessibilityRole="none"
      accessibilityLabel={spoken(author, !byline && via && `via ${via}`, message.sending, time, deleted && DELETED)}
      accessibilityHint={hold && 'Long press for actions'}
      haptic="none"
      scale={1}
      delayLongPress={LONG_PRESS_MS}
      onLongPress={hold}
      style={[
        styles.row,
        continued ? styles.continued : styles.first,
        mentioned && { backgroundColor: c['color-warning-soft'] },
      ]}
      pressedStyle={{ backgroundColor: c['color-fill'] }}
    >
      {mentioned && <View style={[styles.bar, { backgroundColor: c['color-warning'] }]} />}
      {!continued &&
        (byline ? (
          <AgentAuthorFace byline={byline} size={AVATAR} />
        ) : (
          <Avatar name={author || '?'} seed={author_id} size={AVATAR} agent={!!via} />
        ))}
      <View style={styles.column}>
        {!continued && (
          <View style={styles.head}>
            {byline ? (
              <AgentAuthorName byline={byline}>{sentAt}</AgentAuthorName>
            ) : (
              <>
                <Txt variant="smallStrong" numberOfLines={1} style={styles.shrinks}>
                  {author}
                </Txt>
                {sentAt}
              </>
            )}
            {!byline && !!via && (
              <Caption numberOfLines={1} style={styles.shrinks}>
                {`via ${via}`}
              </Caption>
            )}
          </View>
        )}
        {deleted ? (
          <Aside style={styles.deleted}>{DELETED}</Aside>
        ) : (
          <Content message={message} members={members} viewerId={viewerId} onHold={hold} />
        )}
        <ReactionChips
          message={message}
          members={members}
          viewerId={viewerId}
          onToggle={(emoji, on) => onReact(message, emoji, on)}
        />
        <MessageWakes message={message} members={members} agentChat={agentChat} />
        {onOpenThread && message.reply_count > 0 && (
          <RepliesPill message={message} onPress={() => onOpenThread(message)} />
        )}
      </View>
    </Press>
  );
});

const DELETED = 'This message was deleted.';

const PATIENCE_MS = 1000;

/** Most messages arrive at once. A note that comes and goes would move the conversation each time. */
function useSendingNote({ sending, body }: ShownMessage) {
  const [late, setLate] = useState(body === '');
  useEffect(() => {
    const timer = sending && setTimeout(() => setLate(true), PATIENCE_MS);
    return () => clearTimeout(timer || undefined);
  }, [sending]);
  return late && sending;
}

type ContentProps = Pick<MessageRowProps, 'message' | 'members' | 'viewerId'> & { onHold?: () => void };

function Content({ message, members, viewerId, onHold }: ContentProps) {
  const sending = useSendingNote(message);
  const note = sending || editedByLine(message, members) || (message.edited_at && 'edited');
  return (
    <>
      {message.body !== '' && (
        <HoldContext value={onHold}>
          <MessageBody message={message} members={members} viewerId={viewerId} />
        </HoldContext>
      )}
      {!!message.files?.length && <MessageFiles files={message.files} messageId={message.id} onLongPress={onHold} />}
      {message.cards?.map((card) => (
        <ChatCard key={`${card.kind} ${card.id}`} channelId={message.channel_id} card={card} onLongPress={onHold} />
      ))}
      {!!note && <Caption>{note}</Caption>}
    </>
  );
}

function RepliesPill({ message, onPress }: { message: ChatMessage; onPress: () => void }) {
  const { c } = useTheme();
  const words = repliesText(message.reply_count);
  return (
    <Press
      testID={`replies-${message.id}`}
      accessibilityLabel={words}
      hitSlop={touchSlop(PILL_HEIGHT)}
      onPress={onPress}
      style={[styles.pill, { backgroundColor: c['color-accent-soft'] }]}
    >
      <Icon name="reply" size={ICON.sm} color={c['color-accent-ink']} />
      <Txt variant="smallStrong" tone="accent">
        {words}
      </Txt>
      <Icon name="chevronRight" size={ICON.sm} color={c['color-accent-ink']} />
    </Press>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: SPACE.md, paddingHorizontal: SPACE.lg, paddingVertical: SPACE.xs },
  first: { marginTop: SPACE.sm },
  continued: { paddingLeft: SPACE.lg + AVATAR + SPACE.md },
  bar: { position: 'absolute', left: 0, top: SPACE.xs, bottom: SPACE.xs, width: 3, borderRadius: 2 },
  column: { flex: 1, minWidth: 0, gap: SPACE.xs },
  head: { flexDirection: 'row', alignItems: 'baseline', gap: SPACE.sm, marginBottom: -SPACE.xxs },
  shrinks: { flexShrink: 1 },
  time: { flexShrink: 0, fontVariant: ['tabular-nums'] },
  deleted: { fontFamily: FONT.italic },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: SPACE.xs,
    minHeight: PILL_HEIGHT,
    paddingHorizontal: SPACE.sm + SPACE.xxs,
    borderRadius: RADIUS.pill,
  },
});
