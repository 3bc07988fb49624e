/*
 * Draws one milestone as a pressable row of three lines: name, progress bar, and the facts in
 * words. The figures and words come from milestoneSummary for the day that the caller passes, and
 * dueTone turns the state of the date into a colour. A closed milestone is drawn quieter, with a
 * badge in place of its percentage.
 */
import { StyleSheet, View } from 'react-native';

import type { DueState } from '@/data/issues/milestones';
import { MILESTONE_STATE_LABELS, milestoneSummary } from '@/data/issues/milestones';
import type { MilestoneRecord } from '@/data/issues/records';
import { spoken } from '@/lib/spoken';
import { RowPress } from '@/ui/components/lists/row-press';
import { Badge } from '@/ui/components/marks/badge';
import { Icon } from '@/ui/components/marks/icon';
import { ProgressBar } from '@/ui/components/marks/progress-bar';
import type { TxtTone } from '@/ui/components/text/txt';
import { Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

/**
 * `calm` is the tone for a date that needs no attention and for no date at all, and each caller
 * picks its own. With 'faint', an overdue date gives 'danger', a near one 'warning', and undefined
 * gives 'faint'.
 */
export const dueTone = (due: DueState | undefined, calm: TxtTone): TxtTone =>
  due === 'overdue' ? 'danger' : due === 'soon' ? 'warning' : calm;

export interface MilestoneRowProps {
  milestone: MilestoneRecord;
  /**
   * Handed in and not read here, so that a list can measure all its rows against the same day.
   */
  today: string;
  onPress: () => void;
}

export function MilestoneRow({ milestone, today, onPress }: MilestoneRowProps) {
  const { c } = useTheme();
  const { percent, progress, due, dueText } = milestoneSummary(milestone, today);
  const closed = milestone.state === 'closed';
  // The spoken label names the state only when it is closed, just as the badge is drawn only then.
  // It leaves out the percentage, and the words in `progress` stand for it.
  return (
    <RowPress
      testID={`milestone-${milestone.id}`}
      accessibilityLabel={spoken(milestone.name, progress, dueText, closed && MILESTONE_STATE_LABELS.closed)}
      onPress={onPress}
      style={styles.row}
    >
      <View style={styles.line}>
        <Icon name="milestone" size={16} color={c[closed ? 'color-faint' : 'color-accent-ink']} />
        <Txt variant="strong" tone={closed ? 'muted' : 'text'} numberOfLines={1} style={styles.rest}>
          {milestone.name}
        </Txt>
        {closed ? (
          <Badge label={MILESTONE_STATE_LABELS.closed} />
        ) : (
          <Txt variant="number" tone="muted">
            {`${percent}%`}
          </Txt>
        )}
      </View>
      <ProgressBar percent={percent} />
      <View style={[styles.line, styles.facts]}>
        <Txt variant="caption" tone="muted" style={styles.progress}>
          {progress}
        </Txt>
        <Txt variant="caption" tone={dueTone(due, 'faint')}>
          {dueText}
        </Txt>
      </View>
    </RowPress>
  );
}

/**
 * `rest` lets the name take the free width and be cut there, so the percentage or badge keeps its
 * place. `progress` grows in the same way and pushes the date to the end of the line.
 */
const styles = StyleSheet.create({
  row: { gap: SPACE.sm, paddingHorizontal: SPACE.lg, paddingVertical: SPACE.md },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  rest: { flex: 1 },
  // With large texts the facts stand under one another.
  facts: { flexWrap: 'wrap', rowGap: 0 },
  progress: { flexGrow: 1 },
});
