import { StyleSheet } from 'react-native';
import Svg, { Circle } from 'react-native-svg';

import { contextLevel } from '@/core/session/context-usage';
import { Press } from '@/ui/components/keys/press';
import { Line } from '@/ui/components/text/line';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

const SIZE = 30;
const MIDDLE = SIZE / 2;

const LEVEL_INK = { calm: 'color-accent', warn: 'color-warning', full: 'color-danger' } as const;

interface MeterRingProps {
  /** Whole per cent; null while it is unknown. */
  context: number | null;
  plan: number | null;
  onPress: () => void;
}

/** The agent's context in the outer ring, the login's plan in the inner one. */
export function MeterRing({ context, plan, onPress }: MeterRingProps) {
  const known = [context !== null && `Context ${context}%`, plan !== null && `Plan ${plan}%`].filter(Boolean);
  return (
    <Press
      testID="meters"
      accessibilityLabel={`${known.join(', ')}. Open the details`}
      hitSlop={7}
      onPress={onPress}
      style={styles.meter}
    >
      <Svg width={SIZE} height={SIZE} style={styles.rings}>
        <Ring radius={13.5} percent={context ?? 0} />
        <Ring radius={8.4} percent={plan ?? 0} />
      </Svg>
      <Line variant="caption" allowFontScaling={false} style={styles.number} text={context?.toString()} />
    </Press>
  );
}

function Ring({ radius, percent }: { radius: number; percent: number }) {
  const { c } = useTheme();
  const circle = { cx: MIDDLE, cy: MIDDLE, r: radius, strokeWidth: 3, fill: 'none' };
  const around = 2 * Math.PI * radius;
  return (
    <>
      <Circle {...circle} stroke={c['color-border']} />
      {percent > 0 && (
        <Circle
          {...circle}
          stroke={c[LEVEL_INK[contextLevel(percent)]]}
          strokeLinecap="round"
          strokeDasharray={[(around * Math.min(percent, 100)) / 100, around]}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  meter: { alignItems: 'center', justifyContent: 'center', width: SIZE, height: SIZE, marginRight: SPACE.xs },
  // A circle begins at its right, so the rings are turned to begin at the top.
  rings: { position: 'absolute', transform: [{ rotate: '-90deg' }] },
  number: { fontSize: 8.5, lineHeight: 10, fontVariant: ['tabular-nums'] },
});
