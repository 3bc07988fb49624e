import { ScrollView, StyleSheet, View } from 'react-native';

import { Press } from '@/ui/components/keys/press';
import { touchSlop } from '@/ui/components/keys/touch-slop';
import { Txt } from '@/ui/components/text/txt';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

const PILL_HEIGHT = 34;

export interface SettingsNavProps {
  sections: readonly { id: string; label: string }[];
  active: string;
  onGo: (id: string) => void;
  testID?: string;
}

/** Leads to the sections of a long settings screen. */
export function SettingsNav({ sections, active, onGo, testID = 'settings-nav' }: SettingsNavProps) {
  const { c } = useTheme();
  if (sections.length <= 1) return null;
  return (
    <View testID={testID} style={[styles.bar, { borderBottomColor: c['color-hairline'] }]}>
      <ScrollView
        accessibilityRole="tablist"
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.pills}
      >
        {sections.map(({ id, label }) => {
          const here = id === active;
          return (
            <Press
              key={id}
              testID={`${testID}-${id}`}
              accessibilityRole="tab"
              accessibilityLabel={label}
              aria-selected={here}
              hitSlop={touchSlop(PILL_HEIGHT)}
              onPress={() => onGo(id)}
              style={[
                styles.pill,
                {
                  backgroundColor: c[here ? 'color-accent-soft' : 'color-fill'],
                  borderColor: c[here ? 'color-accent' : 'color-border'],
                },
              ]}
            >
              <Txt variant={here ? 'smallStrong' : 'small'} tone={here ? 'accent' : 'muted'} numberOfLines={1}>
                {label}
              </Txt>
            </Press>
          );
        })}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { borderBottomWidth: StyleSheet.hairlineWidth },
  pills: { gap: SPACE.sm, paddingHorizontal: SPACE.lg, paddingVertical: SPACE.sm },
  pill: {
    justifyContent: 'center',
    minHeight: PILL_HEIGHT,
    paddingHorizontal: SPACE.md,
    borderRadius: RADIUS.pill,
    borderWidth: StyleSheet.hairlineWidth,
  },
});
