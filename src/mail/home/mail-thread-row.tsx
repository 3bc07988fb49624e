import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { dateOf } from '@/data/calendar/days';
import type { MailThread } from '@/data/mail/records';
import { spoken } from '@/lib/spoken';
import { mailListDate, subjectLine } from '@/mail/words/mail-words';
import { Press } from '@/ui/components/keys/press';
import { RowPress } from '@/ui/components/lists/row-press';
import { Icon } from '@/ui/components/marks/icon';
import { Aside, EMPTY_LINE, Txt } from '@/ui/components/text/txt';
import { ICON, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { ACTION_LOOKS } from './thread-actions';

const DOT = 8;
const STAR = 24;
export const THREAD_INSET = SPACE.md + DOT + SPACE.sm;

interface MailThreadRowProps {
  thread: MailThread;
  /** Today's date. With it the row changes at midnight, and does not call yesterday's mail today's. */
  today: string;
  /** The name of its mailbox, where there are several. */
  box?: string;
  onPress: (thread: MailThread) => void;
  onLongPress: (thread: MailThread) => void;
  onStar: (thread: MailThread) => void;
}

/** Memoised by hand: every answer of the hub makes new items for all rows. */
export const MailThreadRow = memo(function MailThreadRow({
  thread,
  today,
  box,
  onPress,
  onLongPress,
  onStar,
}: MailThreadRowProps) {
  const { c } = useTheme();
  const { id, unread, starred, count, snippet } = thread;
  const people = thread.participants.join(', ') || '(no one)';
  const subject = subjectLine(thread.subject);
  const date = mailListDate(thread.last_at, dateOf(today));
  return (
    <View>
      <RowPress
        testID={`mail-thread-${id}`}
        accessibilityLabel={spoken(`${unread ? 'Unread. ' : ''}${people}: ${subject}`, date, box, snippet)}
        onPress={() => onPress(thread)}
        onLongPress={() => onLongPress(thread)}
        style={styles.row}
      >
        {unread && <View style={[styles.dot, { backgroundColor: c['color-accent'] }]} />}
        <View style={styles.line}>
          <Txt variant={unread ? 'strong' : 'body'} numberOfLines={1} style={styles.people}>
            {people}
          </Txt>
          {count > 1 && <Aside>{count}</Aside>}
          <View style={styles.end}>
            {Boolean(thread.attachments) && <Icon name="paperclip" size={ICON.sm} color={c['color-faint']} />}
            <Txt variant="caption" tone={unread ? 'accent' : 'faint'}>
              {date}
            </Txt>
          </View>
        </View>
        <Txt variant={unread ? 'smallStrong' : 'small'} numberOfLines={1} style={styles.besideStar}>
          {subject}
        </Txt>
        <Aside numberOfLines={1} style={styles.besideStar}>
          {box ? `${box} · ${snippet}` : snippet || EMPTY_LINE}
        </Aside>
      </RowPress>
      <Press
        testID={`mail-star-${id}`}
        accessibilityLabel={ACTION_LOOKS[starred ? 'unstar' : 'star'].label}
        chosen={starred}
        scale={1}
        hitSlop={10}
        onPress={() => onStar(thread)}
        style={styles.star}
      >
        <Icon name="star" color={c[starred ? 'color-warning' : 'color-faint']} strokeWidth={starred ? 2.4 : 1.8} />
      </Press>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { gap: SPACE.xxs, padding: SPACE.md, paddingLeft: THREAD_INSET },
  dot: { position: 'absolute', left: SPACE.md, top: SPACE.md + 7, width: DOT, height: DOT, borderRadius: RADIUS.pill },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  people: { flexShrink: 1 },
  end: { flexDirection: 'row', alignItems: 'center', gap: SPACE.xs, marginLeft: 'auto' },
  besideStar: { marginRight: STAR + SPACE.xs },
  star: {
    position: 'absolute',
    right: SPACE.sm + 1,
    bottom: SPACE.md,
    alignItems: 'center',
    justifyContent: 'center',
    width: STAR,
    height: STAR,
  },
});
