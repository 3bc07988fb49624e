import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { DEFAULT_LABEL } from '@/data/models/model-choice';
import { STARRED_VIEW } from '@/data/models/model-rows';
import type { ModelSection } from '@/data/models/model-sections';
import { accountInitials, placeName } from '@/data/models/places';
import { Badge } from '@/ui/components/badge';
import { Press } from '@/ui/components/press';
import { touchSlop } from '@/ui/components/touch-slop';
import { Txt } from '@/ui/components/txt';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { AgentMark } from './agent-mark';

const HEIGHT = 36;

interface PlaceRailProps {
  places: readonly ModelSection[];
  view: string;
  currentId: string;
  /** Whether there are starred models. */
  starred: boolean;
  onShow: (view: string) => void;
}

/** The views of the model picker: the starred models, then each login. */
export function PlaceRail({ places, view, currentId, starred, onShow }: PlaceRailProps) {
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.rail}
      contentContainerStyle={styles.chips}
    >
      {starred && <RailChip id={STARRED_VIEW} name="★ Starred" viewed={view === STARRED_VIEW} onShow={onShow} />}
      {places.map((place) => (
        <RailChip
          key={place.id}
          id={place.id}
          name={placeName(place, places)}
          spoken={[place.title, place.isDefault && DEFAULT_LABEL, place.status].filter(Boolean).join(', ')}
          mark={
            <AgentMark provider={place.provider} initials={accountInitials(place)} size={22} lit={view === place.id} />
          }
          viewed={view === place.id}
          current={place.id === currentId}
          faded={place.disabled}
          onShow={onShow}
        />
      ))}
    </ScrollView>
  );
}

interface RailChipProps extends Pick<PlaceRailProps, 'onShow'> {
  id: string;
  name: string;
  spoken?: string;
  mark?: ReactNode;
  viewed: boolean;
  current?: boolean;
  faded?: boolean;
}

function RailChip({ id, name, spoken = name, mark, viewed, current, faded, onShow }: RailChipProps) {
  const { c, p } = useTheme();
  const border = current ? c['color-accent'] : viewed ? p.fg : p.border;
  return (
    <Press
      testID={`place-${id}`}
      accessibilityLabel={spoken}
      chosen={viewed}
      hitSlop={touchSlop(HEIGHT)}
      onPress={() => onShow(id)}
      style={[
        styles.chip,
        { backgroundColor: viewed ? p.raised : p.fill, borderColor: border },
        !!mark && styles.marked,
        faded && styles.faded,
      ]}
    >
      {mark}
      <Txt variant="smallStrong" tone={viewed ? 'text' : 'muted'} numberOfLines={1}>
        {name}
      </Txt>
    </Press>
  );
}

/** What the person should know about the login whose models are shown. */
export function LoginLine({ place: { isDefault, folder, title, status, disabled } }: { place: ModelSection }) {
  return (
    <View style={styles.login}>
      {isDefault && <Badge label={DEFAULT_LABEL} tone="accent" />}
      {!!folder && folder !== title && (
        <Txt variant="monoSmall" tone="muted" numberOfLines={1}>
          {folder}
        </Txt>
      )}
      <Txt variant="caption" tone={disabled ? 'warning' : 'muted'} numberOfLines={2} style={styles.status}>
        {status}
      </Txt>
    </View>
  );
}

const styles = StyleSheet.create({
  rail: { flexGrow: 0, flexShrink: 0 },
  chips: { gap: SPACE.sm, paddingHorizontal: SPACE.lg, paddingVertical: SPACE.md },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: HEIGHT,
    paddingHorizontal: SPACE.md,
    borderRadius: RADIUS.pill,
    borderWidth: 1,
  },
  marked: { paddingLeft: SPACE.sm },
  faded: { opacity: 0.5 },
  login: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: SPACE.sm },
  status: { flexShrink: 1 },
});
