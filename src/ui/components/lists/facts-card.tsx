import { StyleSheet, View } from 'react-native';

import { copyText } from '@/ui/components/feedback/copy-text';
import { Icon } from '@/ui/components/marks/icon';
import { Caption, Txt } from '@/ui/components/text/txt';
import { HIT, ICON, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { ROW_LAYOUT } from './list-row';
import { RowCard } from './row-card';
import { RowPress } from './row-press';

export interface Fact {
  label: string;
  value: string;
  /** The text that a press copies. Such a value is read letter by letter. */
  copy?: string;
}

/** Texts of any length, each under its name. */
export const FactsCard = ({ facts }: { facts: Fact[] }) => (
  <RowCard inset={SPACE.lg}>
    {facts.map((fact) => (
      <FactRow key={`${fact.label}:${fact.copy}`} {...fact} />
    ))}
  </RowCard>
);

function FactRow({ label, value, copy }: Fact) {
  const { c } = useTheme();
  const words = (
    <View style={styles.words}>
      <Caption>{label}</Caption>
      <Txt variant={copy ? 'mono' : 'body'} selectable={!copy}>
        {value}
      </Txt>
    </View>
  );
  if (!copy) return <View style={styles.row}>{words}</View>;
  return (
    <RowPress
      testID={`fact-${label}`}
      accessibilityLabel={`Copy ${label}: ${value}`}
      onPress={() => copyText(copy, `${label} copied`, 'success')}
      style={styles.row}
    >
      {words}
      <Icon name="copy" size={ICON.sm} color={c['color-faint']} />
    </RowPress>
  );
}

const styles = StyleSheet.create({
  row: { ...ROW_LAYOUT, minHeight: HIT + 12 },
  words: { flex: 1, gap: SPACE.xxs },
});
