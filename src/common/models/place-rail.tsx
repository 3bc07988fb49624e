/*
 * Draws the row of chips that switches the model list between its views, and the line about the
 * login on show. PlaceRail holds no state: a tap reports the view's id through onShow, and the
 * parent answers with new `view` and `currentId` props. LoginLine stands apart from the rail and
 * needs just the one place.
 */
import { ScrollView, StyleSheet, View } from 'react-native';

import { DEFAULT_LABEL } from '@/data/models/model-choice';
import { STARRED_VIEW } from '@/data/models/model-rows';
import type { ModelSection } from '@/data/models/model-sections';
import { accountInitials, placeName } from '@/data/models/places';
import { spoken } from '@/lib/spoken';
import { Chip } from '@/ui/components/keys/chip';
import { Badge } from '@/ui/components/marks/badge';
import { Line } from '@/ui/components/text/line';
import { Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { AgentMark } from './agent-mark';

interface PlaceRailProps {
  places: readonly ModelSection[];
  view: string;
  /**
   * The login of the present choice, which may differ from the view: its chip has the accent
   * border, while the chip of the view is drawn as selected. Someone can look at the starred
   * models and still see which login is in use.
   */
  currentId: string;
  /** Whether there are starred models. */
  starred: boolean;
  onShow: (view: string) => void;
}

/** The views of the model picker: the starred models, then each login. */
export function PlaceRail({ places, view, currentId, starred, onShow }: PlaceRailProps) {
  const { c } = useTheme();
  // Taps are handled while the keyboard is up, so a chip works at the first touch. A disabled
  // login is faded but can still be pressed, and its status is part of the spoken label.
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.rail}
      contentContainerStyle={styles.chips}
    >
      {starred && (
        <Chip
          testID={`place-${STARRED_VIEW}`}
          label="★ Starred"
          selected={view === STARRED_VIEW}
          onPress={() => onShow(STARRED_VIEW)}
          style={styles.chip}
        />
      )}
      {places.map((place) => (
        <Chip
          key={place.id}
          testID={`place-${place.id}`}
          label={placeName(place, places)}
          accessibilityLabel={spoken(place.title, place.isDefault && DEFAULT_LABEL, place.status)}
          leading={
            <AgentMark provider={place.provider} initials={accountInitials(place)} size={22} lit={view === place.id} />
          }
          selected={view === place.id}
          onPress={() => onShow(place.id)}
          style={[
            styles.chip,
            styles.marked,
            place.id === currentId && { borderColor: c['color-accent'] },
            place.disabled && styles.faded,
          ]}
        />
      ))}
    </ScrollView>
  );
}

/** What the person should know about the login whose models are shown. */
export function LoginLine({ place: { isDefault, folder, title, status, disabled } }: { place: ModelSection }) {
  // A folder that equals the title is not repeated: `false` is passed as the text instead. The
  // status turns to the warning tone for a disabled login.
  return (
    <View style={styles.login}>
      {isDefault && <Badge label={DEFAULT_LABEL} tone="accent" />}
      <Line variant="monoSmall" tone="muted" numberOfLines={1} text={folder !== title && folder} />
      <Txt variant="caption" tone={disabled ? 'warning' : 'muted'} numberOfLines={2} style={styles.status}>
        {status}
      </Txt>
    </View>
  );
}

/**
 * The rail neither grows nor shrinks, so the list beside it in the column gets the remaining
 * height.
 */
const styles = StyleSheet.create({
  rail: { flexGrow: 0, flexShrink: 0 },
  chips: { gap: SPACE.sm, paddingHorizontal: SPACE.lg, paddingVertical: SPACE.md },
  chip: { minHeight: 36, borderWidth: 1 },
  marked: { paddingLeft: SPACE.sm },
  faded: { opacity: 0.5 },
  login: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: SPACE.sm },
  status: { flexShrink: 1 },
});
