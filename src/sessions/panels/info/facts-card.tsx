import { StyleSheet, View } from 'react-native';

import { copyText } from '@/ui/components/copy-text';
import { Icon } from '@/ui/components/icon';
import { Press } from '@/ui/components/press';
import { RowCard } from '@/ui/components/row-card';
import { Txt } from '@/ui/components/txt';
import { HIT, ICON, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { SessionFact } from './session-facts';

export const FactsCard = ({ facts }: { facts: SessionFact[] }) => (
  <RowCard inset={SPACE.lg}>
    {facts.map((fact) => (
      <Fact key={`${fact.label}:${fact.copy}`} {...fact} />
    ))}
  </RowCard>
);

function Fact({ label, value, copy }: SessionFact) {
  const { c } = useTheme();
  const words = (
    <View style={styles.words}>
      <Txt variant="caption" tone="faint">
        {label}
      </Txt>
      <Txt variant={copy ? 'mono' : 'body'} selectable={!copy}>
        {value}
      </Txt>
    </View>
  );
  if (!copy) return <View style={styles.row}>{words}</View>;
  return (
    <Press
      testID={`fact-${label}`}
      accessibilityLabel={`Copy ${label}`}
      scale={1}
      onPress={() => copyText(copy, `${label} copied`, 'success')}
      style={styles.row}
      pressedStyle={{ backgroundColor: c['color-fill-hover'] }}
    >
      {words}
      <Icon name="copy" size={ICON.sm} color={c['color-faint']} />
    </Press>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.md,
    minHeight: HIT + 12,
    paddingHorizontal: SPACE.lg,
    paddingVertical: SPACE.sm,
  },
  words: { flex: 1, gap: SPACE.xxs },
});
