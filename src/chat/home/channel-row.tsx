import { useQuery } from '@tanstack/react-query';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { ChannelMark } from '@/common/people/channel-mark';
import type { Member } from '@/core/hub/people/records';
import { shortAgo } from '@/core/hub/time-words';
import { conversationTitle, isPersonal } from '@/data/chat/conversations';
import { previewText } from '@/data/chat/preview-text';
import { latestMessageQuery } from '@/data/chat/queries';
import type { Channel } from '@/data/chat/records';
import { spoken } from '@/lib/spoken';
import { RowPress } from '@/ui/components/lists/row-press';
import { CountPill } from '@/ui/components/marks/count-pill';
import { EMPTY_LINE, Txt } from '@/ui/components/text/txt';
import { useMinute } from '@/ui/hooks/use-now';
import { useListening } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';

const MARK = 40;
export const CHANNEL_INSET = SPACE.md + MARK + SPACE.md;

interface ChannelRowProps {
  channel: Channel;
  members: Member[] | undefined;
  viewerId: string;
  onPress: (channelId: string) => void;
}

/** Memoised by hand: a message in one conversation makes new items for all rows. */
export const ChannelRow = memo(function ChannelRow({ channel, members, viewerId, onPress }: ChannelRowProps) {
  const now = useMinute();
  const { data: latest, isSuccess } = useQuery({ ...latestMessageQuery(channel.id), subscribed: useListening() });
  const title = conversationTitle(channel, members, viewerId);
  const personal = isPersonal(channel);
  const unread = channel.unread > 0;
  const preview = latest
    ? previewText(latest, members, viewerId, personal)
    : isSuccess
      ? 'No messages yet'
      : EMPTY_LINE;

  return (
    <RowPress
      testID={`channel-${channel.id}`}
      accessibilityLabel={spoken(
        `${personal ? '' : 'Channel '}${title}`,
        unread && `${channel.unread} unread`,
        preview.trim(),
      )}
      onPress={() => onPress(channel.id)}
      style={styles.row}
    >
      <ChannelMark channel={channel} title={title} viewerId={viewerId} size={MARK} />
      <View style={styles.grows}>
        <View style={styles.line}>
          <Txt variant={unread ? 'strong' : 'body'} numberOfLines={1} style={styles.grows}>
            {title}
          </Txt>
          {latest && (
            <Txt variant="caption" tone={unread ? 'accent' : 'faint'}>
              {shortAgo(latest.created_at, now)}
            </Txt>
          )}
        </View>
        <View style={styles.line}>
          <Txt variant="small" tone={unread ? 'muted' : 'faint'} numberOfLines={1} style={styles.grows}>
            {preview}
          </Txt>
          <CountPill count={channel.unread} />
        </View>
      </View>
    </RowPress>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.md, padding: SPACE.md },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm, minHeight: 20 },
  grows: { flex: 1 },
});
