import { StyleSheet, View } from 'react-native';

import { formatShare } from '@/lib/percent-words';
import { Line } from '@/ui/components/text/line';
import { Caption, Txt } from '@/ui/components/text/txt';
import { chartColour } from '@/ui/theme/chart-colours';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { Bar } from './bar';

export interface ShareRow {
  key: string;
  label: string;
  /** The amount in words. */
  text: string;
  /** In per cent of the whole. */
  share: number;
  hint?: string;
}

/** How a whole divides into parts. The colours follow the places, so the largest part should come first. */
export function ShareRows({ rows, testID }: { rows: readonly ShareRow[]; testID?: string }) {
  return (
    <View testID={testID} style={styles.rows}>
      {rows.map((row, place) => (
        <Share key={`${place} ${row.key}`} row={row} place={place} />
      ))}
    </View>
  );
}

function Share({ row: { label, text, share, hint }, place }: { row: ShareRow; place: number }) {
  const { name } = useTheme();
  const backgroundColor = chartColour(name, place);
  return (
    <View accessible role="group" accessibilityLabel={`${label}, ${text}, ${formatShare(share)}`} style={styles.row}>
      <View style={styles.line}>
        <View style={[styles.swatch, { backgroundColor }]} />
        <Txt variant="small" numberOfLines={1} style={styles.label}>
          {label}
        </Txt>
        <Txt variant="smallStrong" style={styles.figure}>
          {text}
        </Txt>
        <Caption style={[styles.figure, styles.share]}>{formatShare(share)}</Caption>
      </View>
      {/* A part with no share still shows its colour. */}
      <Bar percent={Math.max(1, share)} height={4} colour={backgroundColor} />
      <Line variant="caption" tone="faint" numberOfLines={1} text={hint} />
    </View>
  );
}

const styles = StyleSheet.create({
  rows: { gap: SPACE.md },
  row: { gap: SPACE.xs },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  swatch: { width: 8, height: 8, borderRadius: 2 },
  label: { flex: 1 },
  figure: { fontVariant: ['tabular-nums'] },
  share: { minWidth: 48, textAlign: 'right' },
});
