/*
 * Draws one limit as a bar with its words. The meter arrives with its figures and phrases worked
 * out, and its tone colours the bar through TONE_INK and the words through wordsTone.
 */
import { StyleSheet, View } from 'react-native';

import type { LimitMeter } from '@/data/usage/limits-glance';
import { Bar } from '@/ui/components/marks/bar';
import { Line } from '@/ui/components/text/line';
import { Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { TONE_INK, wordsTone } from './meter-tones';

/** How full one window of a limit is. The tick marks where an even pace would stand. */
export function LimitMeterView({ meter: { key, name, used, tone, reset, pace, forecast } }: { meter: LimitMeter }) {
  const { c } = useTheme();
  // `accessible` makes a single element of the whole meter for a screen reader, so the label has
  // to repeat the name, the percentage and the reset. A pace of 0 still draws its tick, at the
  // left edge; undefined draws none.
  return (
    <View
      testID={`meter-${key}`}
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={`${name}, ${used}% used. ${reset}`}
      accessibilityHint={forecast}
      style={styles.meter}
    >
      <View style={styles.head}>
        <Txt variant="smallStrong" numberOfLines={1} style={styles.name}>
          {name}
        </Txt>
        <Txt variant="number" tone={wordsTone(tone, 'accent')}>{`${used}%`}</Txt>
      </View>
      <Bar percent={used} height={8} colour={c[TONE_INK[tone]]}>
        {pace !== undefined && <View style={[styles.pace, { left: `${pace}%`, backgroundColor: c['color-text'] }]} />}
      </Bar>
      <Txt variant="caption" tone="muted">
        {reset}
      </Txt>
      <Line variant="caption" tone={wordsTone(tone, 'faint')} text={forecast} />
    </View>
  );
}

/**
 * The margin of -1 centres the 2-wide tick on its point: at a pace of 50 on a bar 200 wide, it
 * covers 99 to 101.
 */
const styles = StyleSheet.create({
  meter: { gap: SPACE.xs },
  head: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between', gap: SPACE.sm },
  name: { flexShrink: 1 },
  pace: { position: 'absolute', top: 0, bottom: 0, width: 2, marginLeft: -1, opacity: 0.55 },
});
