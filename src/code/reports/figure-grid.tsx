/*
 * Draws one tile for each figure it is handed, in the order given, with the label on top, the
 * value in large type and the hint below. It holds no state; `key` doubles as the React key and
 * the end of the test id, so it must be unique within a report.
 */
import { StyleSheet } from 'react-native';

import { Surface } from '@/ui/components/pages/surface';
import { Wrap } from '@/ui/components/pages/wrap';
import { Line } from '@/ui/components/text/line';
import { Caps, Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

import type { ReportFigure } from './summaries';

/** Tiles, two to a row. */
export function FigureGrid({ figures }: { figures: readonly ReportFigure[] }) {
  return (
    <Wrap>
      {figures.map(({ key, label, value, hint }) => (
        <Surface key={key} testID={`figure-${key}`} style={styles.tile}>
          <Caps>{label}</Caps>
          <Txt variant="heading" numberOfLines={1} adjustsFontSizeToFit style={styles.value}>
            {value}
          </Txt>
          <Line variant="caption" tone="muted" text={hint} />
        </Surface>
      ))}
    </Wrap>
  );
}

/**
 * A basis of 47% lets two tiles and a gap fit a row but never three, and growing fills what is
 * left.
 */
const styles = StyleSheet.create({
  tile: { flexBasis: '47%', flexGrow: 1, gap: SPACE.xxs, padding: SPACE.md },
  value: { fontVariant: ['tabular-nums'] },
});
