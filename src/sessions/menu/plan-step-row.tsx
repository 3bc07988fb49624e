/*
 * Draws one step of a plan as a mark, its words and its time, all chosen from the step's status.
 * It holds no state and no clock: `live` and `now` come from the panel, which uses the same row
 * for the current list and for the earlier ones. A status other than completed or in progress is
 * treated as still to do, in the words as well as in the mark.
 */
import { StyleSheet, View } from 'react-native';

import { stepTime } from '@/data/sessions/plan-progress';
import type { PlanStep } from '@/data/sessions/records';
import { Dot } from '@/ui/components/marks/dot';
import { Icon } from '@/ui/components/marks/icon';
import { Line } from '@/ui/components/text/line';
import { Txt } from '@/ui/components/text/txt';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

export function PlanStepRow({ step, live, now }: { step: PlanStep; live: boolean; now: number }) {
  const { c } = useTheme();
  // `doing` gets a line of its own only on the current step, and only when it differs from `text`,
  // so the same words never stand twice.
  const { text, doing } = step;
  const done = step.status === 'completed';
  const current = step.status === 'in_progress';
  const time = stepTime(step, live, now);
  // A screen reader meets the row as one element, so the label has to say the status that is
  // otherwise only drawn. An empty `time` adds nothing: "To do: Write tests" ends there, without a
  // comma.
  return (
    <View
      accessible
      role="group"
      accessibilityLabel={`${done ? 'Done' : current ? 'Doing now' : 'To do'}: ${text}${time && `, ${time}`}`}
      style={[styles.row, current && { backgroundColor: c['color-accent-soft'] }]}
    >
      <StepMark status={step.status} />
      <View style={styles.words}>
        <Txt
          variant={current ? 'smallStrong' : 'small'}
          tone={done ? 'faint' : current ? 'text' : 'muted'}
          style={done && styles.struck}
        >
          {text}
        </Txt>
        <Line variant="caption" tone="accent" numberOfLines={2} text={current && doing !== text && doing} />
      </View>
      <Line variant="caption" tone={current ? 'accent' : 'faint'} style={styles.time} text={time} />
    </View>
  );
}

function StepMark({ status }: Pick<PlanStep, 'status'>) {
  const { c } = useTheme();
  switch (status) {
    case 'completed':
      return (
        <View style={[styles.mark, { borderColor: c['color-success'], backgroundColor: c['color-success-soft'] }]}>
          <Icon name="check" size={11} strokeWidth={3} color={c['color-success']} />
        </View>
      );
    // `styles.current` has to follow `styles.mark`, as the later border width of 2 replaces the 1.
    case 'in_progress':
      return (
        <View style={[styles.mark, styles.current, { borderColor: c['color-accent'] }]}>
          <Dot ink="color-accent" size={6} />
        </View>
      );
    // Also catches a status unknown to this code, which gets the same dashed ring as a pending
    // step.
    default:
      return <View style={[styles.mark, styles.open, { borderColor: c['color-faint'] }]} />;
  }
}

/**
 * A radius of 9 is half of 18 and makes the mark round. The border lies within the 18, so the
 * thicker ring of the current step does not shift the words.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: SPACE.md, padding: SPACE.sm, borderRadius: RADIUS.lg },
  words: { flex: 1, gap: SPACE.xxs },
  struck: { textDecorationLine: 'line-through' },
  time: { paddingTop: 1, fontVariant: ['tabular-nums'] },
  mark: { alignItems: 'center', justifyContent: 'center', width: 18, height: 18, borderRadius: 9, borderWidth: 1 },
  current: { borderWidth: 2 },
  open: { borderStyle: 'dashed' },
});
