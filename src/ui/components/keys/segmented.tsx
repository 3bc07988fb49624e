import { StyleSheet, View } from 'react-native';

import { spoken } from '@/lib/spoken';
import { Txt } from '@/ui/components/text/txt';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { Press } from './press';
import { touchSlop } from './touch-slop';

const HEIGHT = 38;
const MARGIN = 3;
/** Up to this number, all segments are equally wide. More of them are as wide as their labels need. */
const MOST_EVEN = 3;

export interface SegmentedProps<Id extends string> {
  segments: readonly { id: Id; label: string; count?: number }[];
  value: Id;
  onChange: (id: Id) => void;
  /** The most lines that a label takes. For labels that are sentences. */
  lines?: number;
  testID?: string;
}

/** The few faces of one screen, side by side. */
export function Segmented<Id extends string>({ segments, value, onChange, lines = 1, testID }: SegmentedProps<Id>) {
  const { c, p, name } = useTheme();
  // In dark mode a raised fill can hardly be told from that of the track.
  const raised = {
    backgroundColor: name === 'dark' ? c['color-fill-strong'] : p.raised,
    borderColor: p.border,
    boxShadow: `0 1px 2px ${p.sh1}`,
  };
  const share = segments.length > MOST_EVEN ? styles.byLabel : styles.even;
  return (
    <View
      testID={testID}
      accessibilityRole="tablist"
      style={[styles.track, lines > 1 && styles.tall, { backgroundColor: p.fillStrong }]}
    >
      {segments.map(({ id, label, count = 0 }) => (
        <Press
          key={id}
          testID={`segment-${id}`}
          scale={1}
          accessibilityRole="tab"
          accessibilityLabel={spoken(label, count)}
          aria-selected={id === value}
          hitSlop={touchSlop(HEIGHT - 2 * MARGIN)}
          onPress={() => onChange(id)}
          style={[styles.segment, share, lines > 1 && styles.tallSegment, id === value && raised]}
        >
          <Txt
            variant="smallStrong"
            tone={id === value ? 'text' : 'muted'}
            numberOfLines={lines}
            adjustsFontSizeToFit={lines === 1}
            style={lines > 1 && styles.sentence}
          >
            {label}
            {count > 0 && (
              <Txt variant="caption" tone="muted">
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
  segment: {
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: SPACE.xs,
    borderRadius: RADIUS.pill,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: 'transparent',
  },
  even: { flex: 1 },
  byLabel: { flexGrow: 1, flexShrink: 1 },
  tall: { borderRadius: RADIUS.xl },
  tallSegment: { borderRadius: RADIUS.xl - MARGIN },
  sentence: { paddingVertical: SPACE.sm, textAlign: 'center' },
});
