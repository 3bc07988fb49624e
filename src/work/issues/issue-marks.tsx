// The marks of an issue's state, priority and labels. The row that shows them has the words for a screen reader.
import type { ReactNode } from 'react';
import { processColor, StyleSheet, View } from 'react-native';
import Svg, { Circle, Path, Rect } from 'react-native-svg';

import type { IssuePriority, IssueState, Label } from '@/data/issues/records';
import type { ColourTokens } from '@/ui/theme/color-tokens';
import { parseColour } from '@/ui/theme/parse-colour';
import { useTheme } from '@/ui/theme/use-theme';

/**
 * Tokens and not colours, so that the mark takes its colour from the theme in use.
 */
export const STATE_TOKENS: Record<IssueState, keyof ColourTokens> = {
  todo: 'state-todo',
  in_progress: 'state-in-progress',
  in_review: 'state-in-review',
  done: 'state-done',
  cancelled: 'state-cancelled',
};

export function IssueStateMark({ state, size }: { state: IssueState; size?: number }) {
  const { c } = useTheme();
  const colour = c[STATE_TOKENS[state]];
  return (
    <Grid size={size}>
      <Circle
        cx={8}
        cy={8}
        r={6}
        stroke={colour}
        strokeWidth={1.6}
        strokeDasharray={state === 'todo' ? '2.2 1.6' : undefined}
        fill={state === 'done' ? colour : 'none'}
      />
      {state === 'in_progress' && <Path d="M8 4.5A3.5 3.5 0 0 1 8 11.5Z" fill={colour} />}
      {state === 'in_review' && <Path d="M8 4.5A3.5 3.5 0 1 1 4.5 8H8Z" fill={colour} />}
      {state === 'done' && <Stroke d="M5.4 8.2 7.2 10 10.6 6.4" colour={c['field-base']} width={1.7} />}
      {state === 'cancelled' && <Stroke d="M6 6 10 10M10 6 6 10" colour={colour} width={1.6} />}
    </Grid>
  );
}

const BARS = [0, 1, 2];
/**
 * A priority that is missing here has no bar filled. "Urgent" never gets this far, since it has a
 * mark of its own.
 */
const FILLED_BARS: Partial<Record<IssuePriority, number>> = { low: 1, medium: 2, high: 3 };

/**
 * Three bars that rise to the right, or a filled square with an exclamation mark for "urgent". The
 * bars share their lower edge at 14: the first starts at 10 and is 4 high, the last starts at 4
 * and is 10 high. For "medium" the first two are filled.
 */
export function PriorityMark({ priority, size }: { priority: IssuePriority; size?: number }) {
  const { c } = useTheme();
  if (priority === 'urgent') {
    return (
      <Grid size={size}>
        <Rect x={1.5} y={1.5} width={13} height={13} rx={3.5} fill={c['color-warning']} />
        <Stroke d="M8 4.6V8.8M8 11.2V11.3" colour={c['field-base']} width={1.9} />
      </Grid>
    );
  }
  const filled = FILLED_BARS[priority] ?? 0;
  return (
    <Grid size={size}>
      {BARS.map((bar) => (
        <Rect
          key={bar}
          x={2.5 + 4.2 * bar}
          y={10 - 3 * bar}
          width={2.6}
          height={4 + 3 * bar}
          rx={1}
          fill={c[bar < filled ? 'color-muted' : 'color-border-strong']}
        />
      ))}
    </Grid>
  );
}

export function LabelDot({ label, size = 9 }: { label: Label; size?: number }) {
  const { c } = useTheme();
  // People type a label's colour on the web, in forms of which the phone can draw only some.
  const channels = parseColour(label.color);
  // What `parseColour` cannot read is tried as it was typed.
  const drawn = channels ? `rgb(${channels.join(', ')})` : label.color;
  // `processColor` gives null or undefined for what React Native cannot draw, and the dot is then
  // faint instead of invisible. The test is for null and not for a falsy value, because 0 is a
  // real result: the transparent colour.
  const backgroundColor = (processColor(drawn) ?? null) === null ? c['color-faint'] : drawn;
  return <View style={{ width: size, height: size, borderRadius: size / 2, backgroundColor }} />;
}

/**
 * Every mark is drawn on a grid of 16 by 16, whatever its size on the screen, so the numbers in
 * the paths above are units of that grid.
 */
const Grid = ({ size = 16, children }: { size?: number; children: ReactNode }) => (
  <Svg width={size} height={size} viewBox="0 0 16 16" style={styles.grid} aria-hidden>
    {children}
  </Svg>
);

/**
 * The round ends also make the dot of the exclamation mark, from a line just 0.1 long.
 */
const Stroke = ({ d, colour, width }: { d: string; colour: string; width: number }) => (
  <Path d={d} fill="none" stroke={colour} strokeWidth={width} strokeLinecap="round" strokeLinejoin="round" />
);

const styles = StyleSheet.create({
  grid: { flexShrink: 0 },
});
