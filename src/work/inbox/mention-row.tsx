/*
 * Draws one mention as a pressable row, with its author, place, a short preview, its age and a dot
 * while it is unread. It fetches nothing: the members, the read state and the handlers come from
 * the parent. The author, place and text are worked out once and serve both the drawn row and its
 * spoken label, so the two agree.
 */
import { StyleSheet, View } from 'react-native';

import { FORMER_MEMBER, personName } from '@/core/hub/people/names';
import type { Member } from '@/core/hub/people/records';
import { mentionWhere } from '@/data/chat/mention-where';
import type { Mention } from '@/data/chat/records';
import { spoken } from '@/lib/spoken';
import { RowPress } from '@/ui/components/lists/row-press';
import { Avatar } from '@/ui/components/marks/avatar';
import { Dot } from '@/ui/components/marks/dot';
import { Age } from '@/ui/components/text/age';
import { Caption, Txt } from '@/ui/components/text/txt';
import { plainText } from '@/ui/richtext/plain-text';
import { SPACE } from '@/ui/theme/tokens';

export interface MentionRowProps {
  mention: Mention;
  /** The key of the channel's project. */
  projectKey?: string;
  members?: Member[];
  /**
   * Drives four things together: the word "unread" in the label, the weight of the author's name,
   * the tone of the text and the dot.
   */
  read: boolean;
  onPress: () => void;
  onLongPress?: () => void;
}

/** A chat message that names the person. */
export function MentionRow({ mention, projectKey, members, read, onPress, onLongPress }: MentionRowProps) {
  const { message, channel } = mention;
  const author = personName(members, message.author_id) ?? FORMER_MEMBER;
  const where = mentionWhere(channel, projectKey);
  // The preview is cut at two lines, while the spoken label is given the whole text.
  const text = plainText(message.body);
  return (
    <RowPress
      testID={`mention-${message.id}`}
      accessibilityLabel={spoken(author, where, !read && 'unread', text)}
      onPress={onPress}
      onLongPress={onLongPress}
      style={styles.row}
    >
      <Avatar name={author} seed={message.author_id} />
      <View style={styles.words}>
        <View style={styles.head}>
          <Txt variant={read ? 'body' : 'strong'} numberOfLines={1} style={styles.author}>
            {author}
          </Txt>
          <Caption numberOfLines={1} style={styles.where}>
            {where}
          </Caption>
        </View>
        <Txt variant="small" tone={read ? 'faint' : 'muted'} numberOfLines={2}>
          {text}
        </Txt>
      </View>
      <View style={styles.end}>
        <Age at={message.created_at} />
        {!read && <Dot ink="color-accent" />}
      </View>
    </RowPress>
  );
}

/**
 * In a head 200 wide, a long author name stops at 140, and the place gets the remaining 60 less
 * the gap.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: SPACE.md, paddingHorizontal: SPACE.lg, paddingVertical: SPACE.md },
  words: { flex: 1 },
  head: { flexDirection: 'row', alignItems: 'baseline', gap: SPACE.sm },
  // When there is little room, the name of the place is cut first.
  author: { flexShrink: 0, maxWidth: '70%' },
  where: { flex: 1 },
  end: { alignItems: 'flex-end', gap: SPACE.sm, paddingTop: SPACE.xs },
});
