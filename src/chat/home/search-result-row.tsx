import { StyleSheet, Text, View } from 'react-native';

import { personName } from '@/core/hub/people/names';
import type { Member } from '@/core/hub/people/records';
import type { ChannelPlace } from '@/data/chat/channel-places';
import { channelHeading } from '@/data/chat/conversations';
import { highlightParts } from '@/data/chat/highlight-parts';
import { messageText } from '@/data/chat/preview-text';
import type { ChatMessage } from '@/data/chat/records';
import { RowPress } from '@/ui/components/lists/row-press';
import { Avatar } from '@/ui/components/marks/avatar';
import { Age } from '@/ui/components/text/age';
import { Caption, Detail, Txt } from '@/ui/components/text/txt';
import { FONT, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

const AVATAR = 32;
export const HIT_INSET = SPACE.md + AVATAR + SPACE.md;

interface SearchResultRowProps {
  message: ChatMessage;
  /** Undefined when the person cannot open the conversation. */
  place: ChannelPlace | undefined;
  members: Member[] | undefined;
  viewerId: string;
  query: string;
  onPress: () => void;
}

export function SearchResultRow({ message, place, members, viewerId, query, onPress }: SearchResultRowProps) {
  const { c } = useTheme();
  const author = personName(members, message.author_id) ?? '';
  const where = place
    ? [place.project?.key, channelHeading(place.channel, members, viewerId)].filter(Boolean).join(' ')
    : '';
  const text = messageText(message);
  const lit = { fontFamily: FONT.semibold, color: c['color-text'], backgroundColor: c['color-warning-soft'] };

  return (
    <RowPress
      testID={`result-${message.id}`}
      accessibilityLabel={`${author} in ${where}: ${text}`}
      disabled={!place}
      onPress={onPress}
      style={styles.row}
    >
      <Avatar name={author || '?'} seed={message.author_id} size={AVATAR} />
      <View style={styles.words}>
        <View style={styles.line}>
          <Txt variant="smallStrong" numberOfLines={1} style={styles.author}>
            {author}
          </Txt>
          <Caption numberOfLines={1} style={styles.where}>
            {message.thread_root_id ? `${where} · in a thread` : where}
          </Caption>
          <Age at={message.created_at} />
        </View>
        <Detail numberOfLines={3}>
          {highlightParts(text, query).map((part, at) => (
            <Text key={at} style={part.match && lit}>
              {part.text}
            </Text>
          ))}
        </Detail>
      </View>
    </RowPress>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: SPACE.md, padding: SPACE.md },
  words: { flex: 1, gap: SPACE.xxs },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: SPACE.sm },
  author: { maxWidth: '50%' },
  where: { flex: 1 },
});
