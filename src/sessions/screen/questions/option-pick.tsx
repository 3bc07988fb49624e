import { StyleSheet, View } from 'react-native';

import { spoken } from '@/lib/spoken';
import { Press } from '@/ui/components/keys/press';
import { Icon } from '@/ui/components/marks/icon';
import { cardGround } from '@/ui/components/pages/surface';
import { VerbatimTxt } from '@/ui/components/text/verbatim';
import { HIT, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

const MARK = 20;

interface OptionPickProps {
  label: string;
  description?: string;
  picked: boolean;
  /** More than one may be picked. */
  several: boolean;
  onPress: () => void;
  testID: string;
}

export function OptionPick({ label, description, picked, several, onPress, testID }: OptionPickProps) {
  const theme = useTheme();
  const { c } = theme;
  const accent = c['color-accent'];
  return (
    <Press
      testID={testID}
      accessibilityRole={several ? 'checkbox' : 'radio'}
      accessibilityLabel={spoken(label, description)}
      aria-checked={picked}
      scale={0.985}
      onPress={onPress}
      style={[
        styles.option,
        picked
          ? { backgroundColor: c['color-accent-soft'], borderColor: accent }
          : { backgroundColor: cardGround(theme), borderColor: c['color-border'] },
      ]}
    >
      <View
        style={[
          styles.mark,
          { borderRadius: several ? RADIUS.sm : RADIUS.pill, borderColor: picked ? accent : c['color-border-strong'] },
          picked && { backgroundColor: accent },
        ]}
      >
        {picked && <Icon name="check" size={13} strokeWidth={3} color={c['color-accent-text']} />}
      </View>
      <View style={styles.words}>
        <VerbatimTxt variant="strong">{label}</VerbatimTxt>
        {!!description && (
          <VerbatimTxt variant="small" tone="muted">
            {description}
          </VerbatimTxt>
        )}
      </View>
    </Press>
  );
}

const styles = StyleSheet.create({
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.md,
    minHeight: HIT,
    paddingHorizontal: SPACE.md,
    paddingVertical: SPACE.sm,
    borderRadius: RADIUS.lg,
    borderWidth: 1,
  },
  mark: { alignItems: 'center', justifyContent: 'center', width: MARK, height: MARK, borderWidth: 1.5 },
  words: { flex: 1 },
});
