/*
 * Draws a ready `UsageChart` with plain views: gridlines and bars in a plot, two amounts beside it
 * and some labels beneath. The plot's width is known only after layout, so the first drawing has
 * bars without width and no labels, and the measured width brings in both. The chosen bar is
 * remembered by its key; it sets the words above the plot and fades the other bars.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/components/keys/press';
import { Caption, Txt } from '@/ui/components/text/txt';
import { useLargeText } from '@/ui/hooks/use-large-text';
import { chartColour } from '@/ui/theme/chart-colours';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { UsageChart } from './usage-chart';
import { labelledBars } from './usage-chart';

/**
 * Bars and gridlines are scaled by the same number, which keeps them in line: a bar with a
 * `height` of 0.5 is 75 points high, and a tick at half of `top` lies 75 above the foot.
 */
const HEIGHT = 150;
const AXIS_WIDTH = 46;
/**
 * Each label is a box of this width centred under its bar, and may be wider than the slot. With
 * slots of 50 points, the bar at index 2 has its centre at 125, so its label starts at 125 - 38 =
 * 87.
 */
const LABEL_WIDTH = 76;
/** The part of its slot that a bar fills. */
const BAR_SHARE = 0.72;

/** Usage over time. A tap on a bar tells its amount. */
export function UsageBars({ chart: { bars, ticks, top }, testID }: { chart: UsageChart; testID?: string }) {
  const { c, name } = useTheme();
  const [plotWidth, setPlotWidth] = useState(0);
  const [chosenKey, setChosenKey] = useState<string>();
  // Looked up among the present bars. When a new report lacks the key, this turns undefined and
  // the hint comes back without any clean-up. As it is an element of `bars`, the comparisons by
  // identity below hold.
  const chosen = bars.find(({ key }) => key === chosenKey);
  // Zero before the plot is measured, and also without bars, where the division would give NaN or
  // Infinity. Labels wait until it is above zero. A plot of 350 points with 7 bars has slots of 50
  // and bars of 36.
  const slot = bars.length > 0 ? plotWidth / bars.length : 0;
  // Five labels such as "w/c 28 Sept" would run into each other, and so would five in large letters.
  const wide = useLargeText() || bars.some(({ label }) => label.length > 8);
  // A set of indexes, not of keys. For 30 bars, at most 5 gives a step of 8 and labels 29, 21, 13
  // and 5; at most 3 gives a step of 15 and labels 29 and 14.
  const labelled = labelledBars(bars.length, wide ? 3 : 5);
  return (
    <View testID={testID} style={styles.chart}>
      <Txt variant="caption" tone="muted" style={styles.figures}>
        {chosen ? `${chosen.label}: ${chosen.text}` : 'Tap a bar for its day'}
      </Txt>
      <View style={styles.row}>
        <View style={styles.plot} onLayout={(event) => setPlotWidth(event.nativeEvent.layout.width)}>
          {ticks.map(({ value }) => (
            <View
              key={value}
              style={[styles.gridline, { bottom: (value / top) * HEIGHT, backgroundColor: c['color-hairline'] }]}
            />
          ))}
          {bars.map((bar) => (
            // The whole slot can be tapped: a bar may be two points high.
            <Press
              key={bar.key}
              scale={1}
              accessibilityLabel={`${bar.label}: ${bar.text}`}
              chosen={bar === chosen}
              onPress={() => setChosenKey(bar === chosen ? undefined : bar.key)}
              style={styles.slot}
            >
              <View
                style={{
                  width: slot * BAR_SHARE,
                  height: Math.max(bar.value > 0 ? 2 : 0, bar.height * HEIGHT),
                  borderRadius: Math.min(RADIUS.xs, (slot * BAR_SHARE) / 2),
                  backgroundColor: chartColour(name, 0),
                  opacity: chosen && bar !== chosen ? 0.35 : 1,
                }}
              />
            </Press>
          ))}
        </View>
        <View style={styles.axis}>
          {[ticks.at(-1), ticks[0]].map((tick, at) => (
            <Caption key={at} numberOfLines={1}>
              {tick?.text}
            </Caption>
          ))}
        </View>
      </View>
      <View aria-hidden style={styles.labels}>
        {slot > 0 &&
          bars.map(
            ({ key, label }, at) =>
              labelled.has(at) && (
                <Caption
                  key={key}
                  numberOfLines={1}
                  style={[styles.label, { left: Math.max((at + 0.5) * slot - LABEL_WIDTH / 2, -SPACE.md) }]}
                >
                  {label}
                </Caption>
              ),
          )}
      </View>
    </View>
  );
}

/**
 * The slots share the plot evenly through `flex: 1`, and the labels count on that when they use
 * `slot` for their place. A gap or padding in `plot` would move the bars away from their labels.
 * On the axis, `space-between` puts the last tick at the top and the first at the foot.
 */
const styles = StyleSheet.create({
  chart: { gap: SPACE.xs },
  figures: { fontVariant: ['tabular-nums'], marginBottom: SPACE.xs },
  row: { flexDirection: 'row', height: HEIGHT },
  plot: { flex: 1, flexDirection: 'row' },
  gridline: { position: 'absolute', left: 0, right: 0, height: 1 },
  slot: { flex: 1, alignItems: 'center', justifyContent: 'flex-end' },
  // The axis grows with a large amount, as an amount that is cut off says nothing.
  axis: { minWidth: AXIS_WIDTH, paddingLeft: SPACE.xs, alignItems: 'flex-end', justifyContent: 'space-between' },
  labels: { height: 18 },
  label: { position: 'absolute', width: LABEL_WIDTH, textAlign: 'center' },
});
