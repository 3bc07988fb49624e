/*
 * Offers the accent presets as a group of round radio buttons and hands the chosen one to onPick.
 * It stores nothing itself: the tick and the caption follow the choice read from the theme, so a
 * pick shows once that choice changes. An accent outside the presets gets one more dot, which
 * shows the colour in use but cannot be pressed.
 */
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/components/keys/press';
import { Icon } from '@/ui/components/marks/icon';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { Surface } from '@/ui/components/pages/surface';
import { Aside, Txt } from '@/ui/components/text/txt';
import { HIT, ICON, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { ACCENT_NAMES, ACCENT_PRESETS, accentDot, isPreset } from './accents';

/**
 * Written without a full stop, as it is also the spoken label of the extra dot; the caption adds
 * the stop.
 */
const PICKED_ELSEWHERE = 'Your own colour, picked on another device';

export function AccentCard({ onPick }: { onPick: (accent: string) => void }) {
  // The dots need the palette and the half in use, because the same accent can come out lighter or
  // darker in each.
  const { c, name: half, choice } = useTheme();
  return (
    <Surface testID="accents" style={styles.card}>
      <View>
        <Txt variant="strong">Your own accent</Txt>
        <Aside>Over any palette, made lighter or darker only as far as text needs to stay readable.</Aside>
      </View>
      <View accessibilityRole="radiogroup" accessibilityLabel="Your own accent" style={styles.dots}>
        {ACCENT_PRESETS.map((accent) => {
          // The empty accent, the palette's own, keeps its palette icon even when checked, so
          // there only the ring shows the choice. Its test id is "accent-palette", while "#4f7cff"
          // gives "accent-4f7cff".
          const checked = accent === choice.accent;
          return (
            <Press
              key={accent}
              testID={`accent-${accent.slice(1) || 'palette'}`}
              accessibilityRole="radio"
              accessibilityLabel={ACCENT_NAMES.get(accent)}
              aria-checked={checked}
              onPress={() => onPick(accent)}
              style={styles.place}
            >
              <AccentDot
                colour={accentDot(accent, choice.palette, half)}
                checked={checked}
                icon={accent === '' ? 'palette' : checked ? 'check' : undefined}
              />
            </Press>
          );
        })}
        {!isPreset(choice.accent) && (
          <View
            accessible
            accessibilityRole="radio"
            accessibilityLabel={PICKED_ELSEWHERE}
            aria-checked
            style={styles.place}
          >
            <AccentDot colour={c['color-accent']} checked icon="check" />
          </View>
        )}
      </View>
      <Txt variant="caption" tone="muted">
        {ACCENT_NAMES.get(choice.accent) ?? `${PICKED_ELSEWHERE}.`}
      </Txt>
    </Surface>
  );
}

/**
 * The ring's border is there in both states and only turns transparent, so the dot does not move
 * or change size when picked.
 */
function AccentDot({ colour, checked, icon }: { colour: string; checked: boolean; icon?: IconName }) {
  const { c } = useTheme();
  return (
    <View style={[styles.ring, { borderColor: checked ? c['color-text'] : 'transparent' }]}>
      <View style={[styles.dot, { backgroundColor: colour }]}>
        {icon && <Icon name={icon} size={ICON.md} color={c['field-base']} />}
      </View>
    </View>
  );
}

/**
 * A quarter of the width each puts the eight presets in two rows of four; the extra dot starts a
 * third.
 */
const styles = StyleSheet.create({
  card: { gap: SPACE.md, marginTop: SPACE.sm, padding: SPACE.lg },
  dots: { flexDirection: 'row', flexWrap: 'wrap', rowGap: SPACE.sm },
  place: { alignItems: 'center', width: '25%' },
  ring: { width: HIT, height: HIT, padding: 3, borderWidth: 2, borderRadius: RADIUS.pill },
  dot: { flex: 1, alignItems: 'center', justifyContent: 'center', borderRadius: RADIUS.pill },
});
