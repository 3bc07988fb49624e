import { StyleSheet, View } from 'react-native';

import { Badge, BADGE_TONES } from '@/ui/components/marks/badge';
import { Txt } from '@/ui/components/text/txt';
import { FONT, RADIUS } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { statusLook } from './file-status';

/** A changed file's status as a letter in a square. */
export function StatusMark({ status, size = 22 }: { status: string; size?: number }) {
  const { c } = useTheme();
  const { letter, label, tone } = statusLook(status);
  const { fill, ink } = BADGE_TONES[tone];
  return (
    <View
      role="img"
      accessibilityLabel={label}
      style={[styles.mark, { width: size, height: size, backgroundColor: c[fill] }]}
    >
      <Txt variant="caption" allowFontScaling={false} style={[styles.letter, { color: c[ink] }]}>
        {letter}
      </Txt>
    </View>
  );
}

/** The same status as a word. */
export function StatusBadge({ status }: { status: string }) {
  const { label, tone, icon } = statusLook(status);
  return <Badge label={label} tone={tone} icon={icon} />;
}

const styles = StyleSheet.create({
  mark: { alignItems: 'center', justifyContent: 'center', borderRadius: RADIUS.sm },
  letter: { fontFamily: FONT.monoMedium },
});
