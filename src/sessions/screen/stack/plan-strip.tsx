import { StyleSheet, View } from 'react-native';

import type { PlanStrip as PlanStripRecord } from '@/data/sessions/plan-progress';
import { Icon } from '@/ui/components/marks/icon';
import { LiveDot } from '@/ui/components/marks/live-dot';
import { ProgressBar } from '@/ui/components/marks/progress-bar';
import { Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { Strip } from './strip';

/** How far the agent has come with its plan. */
export function PlanStrip({ strip, live, onPress }: { strip: PlanStripRecord; live: boolean; onPress: () => void }) {
  const { c } = useTheme();
  const { count, words, line, done, share } = strip;
  return (
    <Strip
      testID="plan-strip"
      label={`Plan, ${words} done. ${line}. Open the plan`}
      chevron="chevronUp"
      onPress={onPress}
    >
      <Icon name={done ? 'checkCircle' : 'list'} size={16} color={c[done ? 'color-success' : 'color-accent-ink']} />
      <Txt variant="smallStrong" style={styles.count}>
        {count}
      </Txt>
      <View style={styles.middle}>
        <View style={styles.line}>
          {live && !done && <LiveDot live />}
          <Txt variant="small" tone={done ? 'success' : live ? 'text' : 'muted'} numberOfLines={1} style={styles.words}>
            {line}
          </Txt>
        </View>
        <ProgressBar percent={100 * share} label="Plan" height={3} />
      </View>
    </Strip>
  );
}

const styles = StyleSheet.create({
  count: { fontVariant: ['tabular-nums'] },
  middle: { flex: 1, gap: SPACE.xs - 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  words: { flex: 1 },
});
