import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { Press } from './press';
import { touchSlop } from './touch-slop';
import { Txt } from './txt';

const HEIGHT = 38;
const MARGIN = 3;

export interface SegmentedProps<Id extends string> {
  segments: readonly { id: Id; label: string; count?: number }[];
  value: Id;
  onChange: (id: Id) => void;
  /** The most that a label takes, for labels that are sentences. */
  lines?: number;
  testID?: string;
}

/** The few faces of one screen, side by side. */
export function Segmented<Id extends string>({ segments, value, onChange, lines = 1, testID }: SegmentedProps<Id>) {
  const { p } = useTheme();
  const [width, setWidth] = useState(0);
  const thumbWidth = (width - 2 * MARGIN) / segments.length;
  const chosen = segments.findIndex((segment) => segment.id === value);
  return (
    <View
      testID={testID}
      accessibilityRole="tablist"
      onLayout={(event) => setWidth(event.nativeEvent.layout.width)}
      style={[styles.track, lines > 1 && styles.tall, { backgroundColor: p.fillStrong }]}
    >
      {width > 0 && chosen >= 0 && (
        <View
          style={[
            styles.thumb,
            lines > 1 && styles.tallThumb,
            {
              width: thumbWidth,
              transform: [{ translateX: chosen * thumbWidth }],
              backgroundColor: p.raised,
              // In dark mode the fill is hardly another than the track's.
              borderColor: p.border,
              boxShadow: `0 1px 2px ${p.sh1}`,
            },
          ]}
        />
      )}
      {segments.map(({ id, label, count = 0 }) => (
        <Press
          key={id}
          testID={`segment-${id}`}
          scale={1}
          accessibilityRole="tab"
          accessibilityLabel={label}
          aria-selected={id === value}
          hitSlop={touchSlop(HEIGHT - 2 * MARGIN)}
          onPress={() => onChange(id)}
          style={styles.segment}
        >
          <Txt
            variant="smallStrong"
            tone={id === value ? 'text' : 'muted'}
            numberOfLines={lines}
            style={lines > 1 && styles.sentence}
          >
            {label}
            {count > 0 && (
              <Txt variant="caption" tone="faint">
                {`  ${count}`}
              </Txt>
            )}
          </Txt>
        </Press>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  track: { flexDirection: 'row', minHeight: HEIGHT, padding: MARGIN, borderRadius: RADIUS.pill },
  thumb: {
    position: 'absolute',
    top: MARGIN,
    left: MARGIN,
    bottom: MARGIN,
    borderRadius: RADIUS.pill,
    borderWidth: StyleSheet.hairlineWidth,
  },
  tall: { borderRadius: RADIUS.xl },
  tallThumb: { borderRadius: RADIUS.xl - MARGIN },
  sentence: { paddingVertical: SPACE.sm, textAlign: 'center' },
  segment: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: SPACE.xs },
});
