// What the cards of a question and of a permission have in common.
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Icon } from '@/ui/components/icon';
import type { IconName } from '@/ui/components/icon-paths';
import { Txt } from '@/ui/components/txt';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

export interface CardProps {
  /** The description of the helper that asks. */
  helper?: string;
  /** An answer is on its way. */
  busy: boolean;
  onStop?: () => void;
  maxBodyHeight: number;
}

interface CardHeadProps {
  icon: IconName;
  tone: 'accent' | 'warning';
  text: string;
  /** Faint, at the right. */
  aside?: string;
}

export function CardHead({ icon, tone, text, aside }: CardHeadProps) {
  const { c } = useTheme();
  return (
    <View style={styles.row}>
      <Icon name={icon} size={16} color={c[tone === 'accent' ? 'color-accent-ink' : 'color-warning']} />
      <Txt variant="caps" tone={tone} numberOfLines={1} style={styles.wide}>
        {text}
      </Txt>
      {!!aside && (
        <Txt variant="caption" tone="faint" numberOfLines={1} style={styles.aside}>
          {aside}
        </Txt>
      )}
    </View>
  );
}

export const CardBody = ({
  maxHeight,
  testID,
  children,
}: {
  maxHeight: number;
  testID?: string;
  children: ReactNode;
}) => (
  <ScrollView
    testID={testID}
    keyboardShouldPersistTaps="handled"
    nestedScrollEnabled
    style={{ maxHeight }}
    contentContainerStyle={styles.body}
  >
    {children}
  </ScrollView>
);

/** `main` takes the room that the others leave. */
export const CardKeys = ({ main, children }: { main: ReactNode; children: ReactNode }) => (
  <View style={styles.keys}>
    <View style={styles.main}>{main}</View>
    {children}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  wide: { flex: 1 },
  aside: { maxWidth: '40%' },
  body: { gap: SPACE.sm },
  keys: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  main: { flexGrow: 1 },
});
