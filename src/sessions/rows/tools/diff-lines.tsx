import { ScrollView, StyleSheet, View } from 'react-native';

import type { EditLine } from '@/core/session/tool-summary';
import { counted } from '@/lib/counted';
import { Txt } from '@/ui/components/txt';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

const LOOKS = { add: { sign: '+', tone: 'success' }, del: { sign: '−', tone: 'danger' } } as const;

/** The lines that an edit removes and adds. `more` are left out. */
export function DiffLines({ lines, more }: { lines: EditLine[]; more: number }) {
  const { c } = useTheme();
  return (
    <View style={[styles.box, { backgroundColor: c['color-field'], borderColor: c['color-border'] }]}>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.wide}>
        <View style={styles.wide}>
          {lines.map(({ kind, text }, at) => {
            const { sign, tone } = LOOKS[kind];
            return (
              <View key={at} style={[styles.line, { backgroundColor: c[`color-${tone}-soft`] }]}>
                <Txt variant="monoSmall" tone={tone} style={styles.sign}>
                  {sign}
                </Txt>
                <Txt variant="monoSmall" selectable>
                  {text || ' '}
                </Txt>
              </View>
            );
          })}
        </View>
      </ScrollView>
      {more > 0 && (
        <Txt variant="caption" tone="faint" style={styles.more}>
          {`… ${counted(more, 'more line')}: see Changes`}
        </Txt>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { borderRadius: RADIUS.md, borderWidth: StyleSheet.hairlineWidth, overflow: 'hidden' },
  wide: { flexGrow: 1 },
  line: { flexDirection: 'row', paddingVertical: 1, paddingRight: SPACE.sm },
  sign: { width: 22, textAlign: 'center' },
  more: { padding: SPACE.sm },
});
