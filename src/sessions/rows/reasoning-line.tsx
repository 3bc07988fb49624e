/*
 * Puts a thought into the log as a quiet line and, while it is unfolded, sets the whole text as
 * Markdown beneath it.
 */
import { StyleSheet, View } from 'react-native';

import { Markdown } from '@/ui/richtext/markdown';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { RowOf } from './conversation-row';
import { LineChevron, QuietLine } from './quiet-line';
import { useUnfolded } from './use-unfolded';

/** What the agent thought: one line that unfolds into all of it. */
export function ReasoningLine({ row: { key, label, gist, text } }: { row: RowOf<'reasoning'> }) {
  const { c } = useTheme();
  const [open, toggle] = useUnfolded();
  // Line and text are siblings, so a press on the open text does not fold it; only the line does.
  return (
    <>
      <QuietLine
        testID={`thought-${key}`}
        icon="orbit"
        text={label}
        after={gist}
        lines={1}
        accessibilityLabel={open ? 'Hide the thinking' : `${label}. Show the thinking`}
        trailing={<LineChevron name={open ? 'chevronUp' : 'chevronDown'} />}
        onPress={toggle}
      />
      {open && (
        <View style={[styles.thinking, { borderLeftColor: c['color-border'] }]}>
          <Markdown text={text} />
        </View>
      )}
    </>
  );
}

/**
 * The icon's well is 22 wide and starts at the left edge, which puts its middle at 11. A margin of
 * 10 lets the border, 2 wide, run from 10 to 12.
 */
const styles = StyleSheet.create({
  // The vertical line begins under the middle of the icon.
  thinking: { marginLeft: 10, marginBottom: SPACE.sm, paddingLeft: 18, borderLeftWidth: 2, opacity: 0.85 },
});
