/*
 * Draws one model of the picker as two touch targets side by side: the line, which chooses the
 * model, and the star, which marks it as a favourite. They are siblings and not nested, so a touch
 * on the star does not choose the model. A disabled place dims and blocks only the line; its
 * models can still be starred.
 */
import { StyleSheet, View } from 'react-native';

import type { ModelOption } from '@/core/hub/machine';
import { favouriteKey } from '@/data/models/favourites';
import { DEFAULT_LABEL } from '@/data/models/model-choice';
import type { ModelSection } from '@/data/models/model-sections';
import { accountInitials } from '@/data/models/places';
import { spoken } from '@/lib/spoken';
import { Press } from '@/ui/components/keys/press';
import { ROW_LAYOUT } from '@/ui/components/lists/list-row';
import { RowPress } from '@/ui/components/lists/row-press';
import { Badge } from '@/ui/components/marks/badge';
import { Icon } from '@/ui/components/marks/icon';
import { Line } from '@/ui/components/text/line';
import { Txt } from '@/ui/components/text/txt';
import { HIT, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { AgentMark } from './agent-mark';

/**
 * Whether the line is chosen or starred is decided by the caller; the line only reports touches.
 */
interface ModelLineProps {
  place: ModelSection;
  option: ModelOption;
  /** The line stands among models of other logins, so it says which login it belongs to. */
  namesPlace: boolean;
  chosen: boolean;
  starred: boolean;
  onPress: () => void;
  onStar: () => void;
}

/** A model in the picker, and beside it its star. */
export function ModelLine({ place, option, namesPlace, chosen, starred, onPress, onStar }: ModelLineProps) {
  const { c } = useTheme();
  const { value, label } = option;
  // The name of the place wins over its status: among models of other logins, a disabled place
  // shows its title. In a list of its own it shows why it is disabled, and otherwise the model's
  // description.
  const detail = namesPlace ? place.title : place.disabled ? place.status : option.description;
  // The title of the place is always spoken, so the detail is added only when it is something
  // else. An empty `value` is the default entry: its test id ends in "default", and an empty box
  // as wide as a star keeps it in line with the rest. The star's id is built from the provider and
  // not from the login, so two logins of one provider share it for the same model.
  return (
    <View style={styles.line}>
      <RowPress
        testID={`model-${place.id}-${value || 'default'}`}
        accessibilityLabel={spoken(label, option.default && DEFAULT_LABEL, place.title, !namesPlace && detail)}
        chosen={chosen}
        disabled={place.disabled}
        onPress={onPress}
        style={[styles.model, place.disabled && styles.disabled]}
      >
        <AgentMark provider={place.provider} initials={accountInitials(place)} size={32} lit={chosen} />
        <View style={styles.words}>
          <View style={styles.name}>
            <Txt numberOfLines={1} style={styles.label}>
              {label}
            </Txt>
            {option.default && <Badge label={DEFAULT_LABEL} tone="accent" />}
            {option.isNew && <Badge testID={`new-${value}`} label="New" tone="accent" />}
          </View>
          <Line variant="small" tone="faint" numberOfLines={1} text={detail} />
        </View>
        {chosen && <Icon name="check" color={c['color-accent-ink']} />}
      </RowPress>
      {value === '' ? (
        <View style={styles.star} />
      ) : (
        <Press
          testID={`star-${favouriteKey(place.provider, value)}`}
          accessibilityLabel={`${starred ? 'Unstar' : 'Star'} ${label}`}
          onPress={onStar}
          style={styles.star}
        >
          <Txt variant="title" tone={starred ? 'warning' : 'faint'}>
            {starred ? '★' : '☆'}
          </Txt>
        </Press>
      )}
    </View>
  );
}

/**
 * `label` may shrink, so a long name is cut and the badges beside it stay visible. The line has no
 * padding on its right because the star's column follows there.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', paddingRight: SPACE.xs },
  model: { ...ROW_LAYOUT, flex: 1, paddingRight: 0 },
  disabled: { opacity: 0.5 },
  words: { flex: 1 },
  name: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  label: { flexShrink: 1 },
  star: { alignItems: 'center', justifyContent: 'center', width: HIT },
});
