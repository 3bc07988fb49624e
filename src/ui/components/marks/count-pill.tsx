import { StyleSheet, View } from 'react-native';

import { Txt } from '@/ui/components/text/txt';
import { BAR_GROWTH, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

/** How many things wait. Draws nothing when there are none. */
export function CountPill({ count, tone = 'accent' }: { count: number; tone?: 'accent' | 'warning' | 'neutral' }) {
  const { c, p } = useTheme();
  if (count <= 0) return null;
  const fill = { accent: c['color-accent'], warning: c['color-warning'], neutral: p.fillStrong }[tone];
  const ink = tone === 'neutral' ? c['color-muted'] : c['field-base'];
  return (
    <View style={[styles.pill, { backgroundColor: fill }]}>
      <Txt
        variant="caption"
        numberOfLines={1}
        maxFontSizeMultiplier={BAR_GROWTH}
        style={[styles.count, { color: ink }]}
      >
        {count > 99 ? '99+' : count}
      </Txt>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    alignItems: 'center',
    alignSelf: 'center',
    justifyContent: 'center',
    minWidth: 20,
    minHeight: 20,
    paddingHorizontal: SPACE.xs + SPACE.xxs,
    borderRadius: RADIUS.pill,
  },
  count: { fontVariant: ['tabular-nums'] },
});
