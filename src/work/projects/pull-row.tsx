import { StyleSheet, View } from 'react-native';

import { shortAgo } from '@/core/hub/time-words';
import type { PullListRow } from '@/data/pulls/project-pulls';
import { dotted } from '@/lib/dotted';
import { spoken } from '@/lib/spoken';
import { RowPress } from '@/ui/components/lists/row-press';
import { Badge } from '@/ui/components/marks/badge';
import { Icon } from '@/ui/components/marks/icon';
import { Caption, Txt } from '@/ui/components/text/txt';
import { useMinute } from '@/ui/hooks/use-now';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

export interface PullRowProps {
  row: PullListRow;
  /** Stands before the number of a pull request that the hub keeps. */
  projectKey?: string;
  /** The author's name, when they are a member of the company. */
  author?: string;
  onPress: () => void;
}

/** One pull request in a list, the same for GitHub's and the hub's own. */
export function PullRow({ row, projectKey, author, onPress }: PullRowProps) {
  const { c } = useTheme();
  const now = useMinute();
  const { look } = row;
  const kept = row.kind === 'orvane';
  const ref = kept && projectKey ? `${projectKey} ${row.ref}` : row.ref;
  const origin = dotted(author || row.authorLogin, row.where || (kept && 'Orvane'));
  const ink =
    look.tone === 'danger' ? 'color-danger' : look.tone === 'review' ? 'color-review-ink' : 'color-accent-ink';
  return (
    <RowPress
      testID={`pull-${row.id}`}
      onPress={onPress}
      accessibilityLabel={spoken(row.title, ref, origin, look.label)}
      style={styles.row}
    >
      <View style={[styles.mark, { backgroundColor: c['color-fill'] }]}>
        <Icon name={look.icon} size={16} color={c[ink]} />
      </View>
      <View style={styles.lines}>
        <Txt variant="strong" numberOfLines={2}>
          {row.title}
        </Txt>
        <View style={styles.line}>
          <Txt variant="monoSmall" tone="faint" style={styles.whole}>
            {ref}
          </Txt>
          <Txt variant="monoSmall" tone="muted" numberOfLines={1} style={styles.rest}>
            {`${row.head} → ${row.base}`}
          </Txt>
        </View>
        <View style={[styles.line, styles.wraps]}>
          <Badge label={look.label} tone={look.tone} />
          {/* When there is little room, long names are cut and the age stays. */}
          <View style={styles.facts}>
            <Caption numberOfLines={1} style={styles.rest}>
              {origin}
            </Caption>
            <Caption style={styles.whole}>{`${origin && ' · '}${shortAgo(row.updatedAt, now)}`}</Caption>
          </View>
        </View>
      </View>
    </RowPress>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: SPACE.md, paddingHorizontal: SPACE.lg, paddingVertical: SPACE.md },
  mark: { alignItems: 'center', justifyContent: 'center', width: 32, height: 32, borderRadius: 10 },
  lines: { flex: 1, gap: SPACE.xs },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  // With large texts there is too little room beside the badge.
  wraps: { flexWrap: 'wrap' },
  facts: { flexGrow: 1, flexShrink: 1, flexBasis: 110, flexDirection: 'row' },
  whole: { flexShrink: 0 },
  rest: { flexShrink: 1 },
});
