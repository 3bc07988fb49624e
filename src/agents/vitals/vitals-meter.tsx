/*
 * Draws one labelled bar with its figure, in a full or a compact form. The level picks the ink of
 * the bar and the tone of the figure from two tables with the same keys. The fill must already lie
 * between 0 and 100, as it is only rounded here.
 */
import { StyleSheet, View } from 'react-native';

import { ProgressBar } from '@/ui/components/marks/progress-bar';
import { Line } from '@/ui/components/text/line';
import { Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

import type { MeterModel } from './meters';

const LEVEL_INK = { ok: 'color-accent', warn: 'color-warning', danger: 'color-danger', none: 'color-faint' } as const;
/**
 * Differs from the bar's ink at "ok", where the bar is accented but the figure stays plain text.
 */
const LEVEL_TONE = { ok: 'text', warn: 'warning', danger: 'danger', none: 'faint' } as const;

interface VitalsMeterProps extends Omit<MeterModel, 'key'> {
  detail?: string;
  /** One of several side by side. */
  compact?: boolean;
  /** The figures are not of now. Only the bar fades, so that they can still be read. */
  old?: boolean;
  testID?: string;
}

export function VitalsMeter({ label, shown, fill, level, detail, compact, old, testID }: VitalsMeterProps) {
  // Built once and placed in one of two spots: beside the label in the full form, below the bar in
  // the compact one, where width is short.
  const figure = (
    <Txt variant="caption" tone={old ? 'faint' : LEVEL_TONE[level]} numberOfLines={1} adjustsFontSizeToFit>
      {shown}
    </Txt>
  );
  return (
    <View testID={testID} style={[styles.meter, compact && styles.share]}>
      <View style={styles.head}>
        <Txt variant="caption" tone="muted" numberOfLines={1} adjustsFontSizeToFit style={styles.share}>
          {label}
        </Txt>
        {!compact && figure}
      </View>
      <View style={old && styles.old}>
        <ProgressBar percent={Math.round(fill)} label={`${label}, ${shown}`} ink={LEVEL_INK[level]} />
      </View>
      {compact && figure}
      <Line variant="caption" tone="faint" numberOfLines={1} text={detail} />
    </View>
  );
}

/**
 * The share style has two uses: it gives compact meters in a row equal widths, and it lets the
 * label take the room that the figure leaves.
 */
const styles = StyleSheet.create({
  meter: { gap: SPACE.xs },
  share: { flex: 1, minWidth: 0 },
  old: { opacity: 0.55 },
  head: { flexDirection: 'row', gap: SPACE.sm },
});
