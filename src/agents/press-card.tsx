/*
 * Draws a pressable card: a head row with the leading element, a one-line title over a subtitle
 * and a chevron, then the children below. What concerns the press alone (`accessibilityLabel`,
 * `onPress`, `testID`) is gathered by the rest parameter and spread onto `Press`, so a prop that
 * is added to the interface but not taken out by name lands there too.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/components/keys/press';
import { Icon } from '@/ui/components/marks/icon';
import { Surface } from '@/ui/components/pages/surface';
import { Detail, Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

interface PressCardProps {
  leading: ReactNode;
  title: string;
  subtitle: string;
  /**
   * One line when left out. Text that needs more lines than this is cut.
   */
  subtitleLines?: number;
  /** What stands under the head of the card. */
  children: ReactNode;
  accessibilityLabel: string;
  onPress: () => void;
  testID: string;
}

/** The card of an agent or a computer in a list. A tap anywhere on it opens their screen. */
export function PressCard({ leading, title, subtitle, subtitleLines = 1, children, ...press }: PressCardProps) {
  const { c } = useTheme();
  return (
    <Press scale={0.985} {...press}>
      <Surface gap={SPACE.md}>
        <View style={styles.head}>
          {leading}
          <View style={styles.words}>
            <Txt variant="strong" numberOfLines={1}>
              {title}
            </Txt>
            <Detail numberOfLines={subtitleLines}>{subtitle}</Detail>
          </View>
          <Icon name="chevronRight" color={c['color-faint']} />
        </View>
        {children}
      </Surface>
    </Press>
  );
}

/**
 * `words` takes the width that the leading element and the chevron leave over.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: SPACE.md },
  words: { flex: 1 },
});
