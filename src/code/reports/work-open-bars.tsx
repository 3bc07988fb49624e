/*
 * Draws a small chart with one slot for each bucket, a legend and a line of text. The three times
 * of a bucket lie over one another from the same baseline rather than being stacked, so the order
 * of `LAYERS` decides what stays visible. The bars come in as fractions and are scaled to points
 * here.
 */
import { StyleSheet, View } from 'react-native';

import { Caption, Detail } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { WorkOpenBar } from './summaries';

/**
 * The full height of a bar: a fraction of 0.5 becomes 32. Anything above 1 is cut to 64, so long
 * hands-on time cannot grow out of the chart.
 */
const HEIGHT = 64;

/** From the back to the front. Where the working time rises above the hands-on time, agents worked alone. */
const LAYERS = [
  { of: 'open', label: 'App open', ink: 'color-faint', opacity: 0.28, least: 0 },
  { of: 'working', label: 'Agents alone', ink: 'color-accent', opacity: 0.45, least: 3 },
  { of: 'hands', label: 'Hands-on', ink: 'color-accent', opacity: 1, least: 0 },
] as const;

/** Working, hands-on and app-open time over the range. `line` says the same in words. */
export function WorkOpenBars({ bars, line }: { bars: readonly WorkOpenBar[]; line: string }) {
  const { c } = useTheme();
  // Assistive technology meets the chart as one image described by `line`. Each slot starts with a
  // thin baseline, so an empty bucket still shows. Zero layers are dropped before `least` applies;
  // otherwise a bucket without work would get a bar of 3. A working fraction of 0.01 would be 0.64
  // high and is raised to 3. The legend runs in reverse, front layer first.
  return (
    <View accessible role="img" accessibilityLabel={line} style={styles.chart}>
      <View style={styles.slots}>
        {bars.map((bar, at) => (
          <View key={at} testID="report-bar" style={styles.slot}>
            <View style={[styles.layer, { height: 2, backgroundColor: c['color-border'] }]} />
            {LAYERS.filter(({ of }) => bar[of] > 0).map(({ of, ink, opacity, least }) => (
              <View
                key={of}
                style={[
                  styles.layer,
                  { height: Math.max(least, Math.min(bar[of], 1) * HEIGHT), backgroundColor: c[ink], opacity },
                ]}
              />
            ))}
          </View>
        ))}
      </View>
      <View style={styles.legend}>
        {LAYERS.toReversed().map(({ label, ink, opacity }) => (
          <View key={label} style={styles.key}>
            <View style={[styles.swatch, { backgroundColor: c[ink], opacity }]} />
            <Caption>{label}</Caption>
          </View>
        ))}
      </View>
      <Detail>{line}</Detail>
    </View>
  );
}

/**
 * The layers are positioned absolutely at the bottom of their slot, which is what makes them
 * overlap.
 */
const styles = StyleSheet.create({
  chart: { gap: SPACE.sm },
  slots: { flexDirection: 'row', gap: 3, height: HEIGHT },
  slot: { flex: 1 },
  layer: { position: 'absolute', left: 0, right: 0, bottom: 0, borderTopLeftRadius: 2, borderTopRightRadius: 2 },
  legend: { flexDirection: 'row', flexWrap: 'wrap', columnGap: SPACE.md },
  key: { flexDirection: 'row', alignItems: 'center', gap: SPACE.xs },
  swatch: { width: 8, height: 8, borderRadius: 2 },
});
