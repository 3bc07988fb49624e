import { StyleSheet, View } from 'react-native';

import { isGroupChat, isPersonal } from '@/data/chat/conversations';
import type { Channel } from '@/data/chat/records';
import { Avatar } from '@/ui/components/marks/avatar';
import { Icon } from '@/ui/components/marks/icon';
import { RADIUS } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

const ICON_SHARE = 0.45;

interface ChannelMarkProps {
  channel: Channel;
  /** The title that `conversationTitle` gives. */
  title: string;
  viewerId: string;
  size?: number;
}

/** Stands in front of a conversation: a square for a channel, a circle for people. */
export function ChannelMark({ channel, title, viewerId, size = 40 }: ChannelMarkProps) {
  const { c, p } = useTheme();
  const square = { width: size, height: size };

  if (!isPersonal(channel)) {
    const icon = channel.kind === 'private' ? 'lock' : 'hash';
    return (
      <View
        style={[
          styles.mark,
          styles.channel,
          square,
          { backgroundColor: c['color-fill'], borderColor: c['color-hairline'] },
        ]}
      >
        <Icon name={icon} size={ICON_SHARE * size} color={c['color-muted']} />
      </View>
    );
  }

  const others = channel.member_ids?.filter((id) => id !== viewerId) ?? [];
  if (isGroupChat(channel) || others.length > 1) {
    return (
      <View style={[styles.mark, square, { borderRadius: size / 2, backgroundColor: p.fillStrong }]}>
        <Icon name="users" size={ICON_SHARE * size} color={c['color-muted']} />
      </View>
    );
  }
  return <Avatar name={title} seed={others[0]} size={size} />;
}

const styles = StyleSheet.create({
  mark: { alignItems: 'center', justifyContent: 'center' },
  channel: { borderRadius: RADIUS.lg, borderWidth: StyleSheet.hairlineWidth },
});
