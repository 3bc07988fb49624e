import { ScrollView, StyleSheet, View } from 'react-native';

import { CodeText } from '@/ui/code/code-text';
import { Line } from '@/ui/components/text/line';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

interface MonoBlockProps {
  text: string;
  label?: string;
  maxHeight?: number;
  tone?: 'danger';
}

/** A command, an input or an output. Its lines stay as they are, and it scrolls both ways. */
export function MonoBlock({ text, label, maxHeight = 320, tone }: MonoBlockProps) {
  const { c } = useTheme();
  const borderColor = c[tone === 'danger' ? 'color-danger' : 'color-border'];
  return (
    <View style={[styles.box, { backgroundColor: c['color-field'], borderColor }]}>
      <Line variant="caps" tone="faint" style={styles.inset} text={label} />
      <ScrollView nestedScrollEnabled keyboardShouldPersistTaps="handled" style={{ maxHeight }}>
        <ScrollView horizontal showsHorizontalScrollIndicator={false}>
          <CodeText variant="monoSmall" selectable style={styles.inset}>
            {text}
          </CodeText>
        </ScrollView>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    gap: SPACE.xs,
    paddingVertical: SPACE.sm,
    borderRadius: RADIUS.md,
    borderWidth: StyleSheet.hairlineWidth,
    overflow: 'hidden',
  },
  inset: { paddingHorizontal: SPACE.sm + 2 },
});
