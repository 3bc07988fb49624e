/*
 * Sums up one milestone on a card: its state and target date, its progress as a number and a bar,
 * and its description. The figures and the date's words come from milestoneSummary, worked out
 * against today's date, and dueTone from the row's module colours the date, so card and row warn
 * alike.
 */
import { StyleSheet, View } from 'react-native';

import { useToday } from '@/data/calendar/use-today';
import { isOpenMilestone, MILESTONE_STATE_LABELS, milestoneSummary } from '@/data/issues/milestones';
import type { MilestoneRecord } from '@/data/issues/records';
import { Badge } from '@/ui/components/marks/badge';
import { ProgressBar } from '@/ui/components/marks/progress-bar';
import { Surface } from '@/ui/components/pages/surface';
import { Detail, Txt } from '@/ui/components/text/txt';
import { Markdown } from '@/ui/richtext/markdown';
import { SPACE } from '@/ui/theme/tokens';

import { dueTone } from './milestone-row';

/** How far a milestone is, and what it is for. */
export function MilestoneCard({ milestone }: { milestone: MilestoneRecord }) {
  const { percent, progress, due, dueText } = milestoneSummary(milestone, useToday());
  // Without a date the card says so in a lighter weight and a fainter tone. A date is muted unless
  // dueTone makes it a warning. A description of nothing but spaces is left out, so it leaves no
  // gap at the card's end.
  return (
    <Surface testID="milestone-summary" gap={SPACE.md}>
      <View style={styles.state}>
        <Badge
          icon="milestone"
          label={MILESTONE_STATE_LABELS[milestone.state]}
          tone={isOpenMilestone(milestone) ? 'accent' : 'neutral'}
        />
        <Txt variant={dueText ? 'smallStrong' : 'small'} tone={dueTone(due, dueText ? 'muted' : 'faint')}>
          {dueText ?? 'No target date'}
        </Txt>
      </View>
      <View style={styles.figures}>
        <Txt variant="display">{`${percent}%`}</Txt>
        <Detail>{progress}</Detail>
      </View>
      <ProgressBar percent={percent} height={8} />
      {milestone.description.trim() !== '' && <Markdown text={milestone.description} />}
    </Surface>
  );
}

/**
 * The badge and the date stand at opposite ends of one line, and the date moves below when both do
 * not fit.
 */
const styles = StyleSheet.create({
  state: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: SPACE.sm,
  },
  figures: { flexDirection: 'row', alignItems: 'baseline', gap: SPACE.sm },
});
