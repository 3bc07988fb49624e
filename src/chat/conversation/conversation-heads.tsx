// Where a conversation says what it is: in the bar at the top, and above its first message.
import { StyleSheet, View } from 'react-native';

import { ChannelMark } from '@/common/people/channel-mark';
import { isPersonal } from '@/data/chat/conversations';
import type { Channel } from '@/data/chat/records';
import { spoken } from '@/lib/spoken';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Press } from '@/ui/components/keys/press';
import { HeaderSubtitle, HeaderTitle, ScreenHeader } from '@/ui/components/pages/screen-header';
import { Detail, Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

import type { ConversationWords } from './conversation-words';

interface HeadProps extends ConversationWords {
  channel: Channel;
  viewerId: string;
}

export function ConversationHeader({ channel, viewerId, title, line, onPeople }: HeadProps & { onPeople: () => void }) {
  return (
    <ScreenHeader
      divider
      center={
        <Press
          testID="conversation-title"
          accessibilityLabel={`${spoken(title, line)}. People`}
          scale={1}
          onPress={onPeople}
          style={styles.title}
        >
          <ChannelMark channel={channel} title={title} viewerId={viewerId} size={32} />
          <View style={styles.words}>
            <HeaderTitle>{title}</HeaderTitle>
            <HeaderSubtitle>{line}</HeaderSubtitle>
          </View>
        </Press>
      }
      actions={<IconKey testID="conversation-members" icon="users" label="People" onPress={onPeople} />}
    />
  );
}

export function ConversationStart({ channel, viewerId, title, name, line }: HeadProps) {
  return (
    <View testID="conversation-start" style={styles.start}>
      <ChannelMark channel={channel} title={title} viewerId={viewerId} size={56} />
      <Txt variant="heading" numberOfLines={2}>
        {name}
      </Txt>
      <Detail>
        {isPersonal(channel) ? `The start of your conversation with ${title}.` : `The start of #${title}. ${line}.`}
      </Detail>
    </View>
  );
}

const styles = StyleSheet.create({
  title: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  words: { flex: 1 },
  start: { gap: SPACE.sm, paddingHorizontal: SPACE.lg },
});
