/*
 * Draws one recorded change of an issue as a small line of text beside an icon. `activityWords`
 * turns the entry and the members into a name and the changes, and `dotted` joins the changes with
 * the person acted for and the age. The name is set in its own tone within the same caption, so
 * that both wrap as one text.
 */
import { StyleSheet, View } from 'react-native';

import type { Member } from '@/core/hub/people/records';
import { shortAgo } from '@/core/hub/time-words';
import { activityWords } from '@/data/issues/activity-words';
import type { IssueActivityEntry } from '@/data/issues/records';
import { dotted } from '@/lib/dotted';
import { Icon } from '@/ui/components/marks/icon';
import { Caption, Txt } from '@/ui/components/text/txt';
import { useMinute } from '@/ui/hooks/use-now';
import { ICON, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { COMMENT_FACE } from './comment-item';

/** A change of an issue's fields, between its comments. */
export function ActivityRow({ row, members }: { row: IssueActivityEntry; members: Member[] | undefined }) {
  const { c } = useTheme();
  const { who, what, onBehalfOf } = activityWords(row, members);
  // `useMinute` is a hook, so it must stay in a place that is reached at each render; it gives the
  // time from which the age is counted.
  const facts = dotted(
    what.join(', '),
    onBehalfOf && `on behalf of ${onBehalfOf}`,
    shortAgo(row.created_at, useMinute()),
  );
  return (
    <View testID={`activity-${row.id}`} style={styles.row}>
      <View style={styles.mark}>
        <Icon name={row.author_agent ? 'sparkle' : 'pencil'} size={ICON.sm} color={c['color-faint']} />
      </View>
      <Caption style={styles.words}>
        <Txt variant="caption" tone="muted">
          {who}
        </Txt>
        {` ${facts}`}
      </Caption>
    </View>
  );
}

/**
 * Padding, a mark as wide as a comment's face and the gap add up to `COMMENT_INSET`, so the words
 * start where those of the comments do.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: SPACE.md, padding: SPACE.md },
  mark: { alignItems: 'center', width: COMMENT_FACE, paddingTop: 1 },
  words: { flex: 1 },
});
