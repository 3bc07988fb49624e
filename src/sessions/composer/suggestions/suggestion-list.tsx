/*
 * Draws the list of suggestions that opens while a word with a trigger sign is typed. The box
 * variant loads the state for that word and hands it to the plain list, which holds no state of
 * its own and can be fed from elsewhere. The list shows rows by group, a line that says it is
 * loading or empty, or nothing at all. A press on a row hands the whole item back to the owner,
 * who has to put its text in the draft and close the list.
 */
import { Fragment } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { spoken } from '@/lib/spoken';
import { KEEPS_FOCUS } from '@/platform/typing';
import { IconKey } from '@/ui/components/keys/icon-key';
import { RowPress } from '@/ui/components/lists/row-press';
import { Badge } from '@/ui/components/marks/badge';
import { Icon } from '@/ui/components/marks/icon';
import { Surface } from '@/ui/components/pages/surface';
import { Line } from '@/ui/components/text/line';
import { Caps, Detail, Txt } from '@/ui/components/text/txt';
import { ICON, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { BoxPlaces, TriggerKind, TriggerWord } from '../triggers';
import { TRIGGER_KEYS } from '../triggers';

import type { SuggestionItem, SuggestionState } from './suggestion';
import { useBoxSuggestions } from './use-suggestions';

const TALLEST = 300;
/** On a small phone the list must fit between the top bar and the keyboard. */
const MOST_OF_WINDOW = 0.3;

/**
 * What the owner of the box supplies. The `testID` also names the close key, with "-close" after
 * it.
 */
interface Choosing {
  onChoose: (item: SuggestionItem) => void;
  onClose: () => void;
  testID: string;
}

interface BoxSuggestionsProps extends Choosing {
  trigger: TriggerWord;
  atStart: boolean;
  places: BoxPlaces;
}

/**
 * It is only there while somebody types a word that begins with one of the signs, so ordinary typing has no queries to
 * follow.
 */
export function BoxSuggestions({ trigger, atStart, places, ...choosing }: BoxSuggestionsProps) {
  // Hooks that load data run inside this component, so mounting and unmounting it is what starts
  // and stops them.
  return <SuggestionList kind={trigger.kind} {...useBoxSuggestions(trigger, atStart, places)} {...choosing} />;
}

/**
 * The kind is needed beside the state because it picks the icon and the title of the header.
 */
type SuggestionListProps = Choosing & SuggestionState & { kind: TriggerKind };

/**
 * Group labels serve as React keys, so two groups in one list must not share a label. Item keys
 * have to differ within their group.
 */
export function SuggestionList({ kind, groups, loading, empty, onChoose, onClose, testID }: SuggestionListProps) {
  const { c } = useTheme();
  // The smaller limit wins: a window 800 high allows 240, and from 1000 on the fixed 300 applies.
  // The hook has to run before the early return below, or the number of hooks would change between
  // renders.
  const maxHeight = Math.min(TALLEST, MOST_OF_WINDOW * useWindowDimensions().height);
  // Without groups, a running load or words for the empty case, there would be nothing but a
  // header, so the list is hidden. This is how commands and files without a match make it
  // disappear.
  if (groups.length === 0 && !loading && !empty) return null;
  const { icon, title } = TRIGGER_KEYS[kind];
  // Taps must reach the rows while the keyboard is up, hence the "always" on the scroll view; by
  // default the first tap would only dismiss the keyboard. The height limit sits on the scroll
  // view, so the header stays in place while rows scroll.
  return (
    <View {...KEEPS_FOCUS} style={styles.givesWay}>
      <Surface testID={testID} style={styles.shrinks}>
        <View style={styles.head}>
          <Icon name={icon} size={ICON.sm} color={c['color-faint']} />
          <Caps style={styles.words}>{title}</Caps>
          <IconKey testID={`${testID}-close`} icon="close" label="Close the list" size={28} onPress={onClose} />
        </View>
        {groups.length === 0 ? (
          <View style={styles.row}>
            {loading && <ActivityIndicator accessibilityLabel="Loading" size="small" color={c['color-faint']} />}
            <Detail style={styles.words}>{loading ? 'Looking…' : empty}</Detail>
          </View>
        ) : (
          <ScrollView keyboardShouldPersistTaps="always" nestedScrollEnabled style={{ maxHeight }}>
            {groups.map(({ label, items }) => (
              <Fragment key={label}>
                <Line variant="caps" tone="faint" style={styles.group} text={label} />
                {items.map((item) => (
                  <SuggestionRow key={item.key} item={item} onChoose={onChoose} />
                ))}
              </Fragment>
            ))}
          </ScrollView>
        )}
      </Surface>
    </View>
  );
}

/**
 * The accent tone depends on the pill being the very word "skill", which the slash rows set, so
 * the two must change together. An exact match is marked by its background alone. The argument
 * sits inside the label's text, so both share one line and are cut together.
 */
function SuggestionRow({ item, onChoose }: { item: SuggestionItem } & Pick<Choosing, 'onChoose'>) {
  const { c } = useTheme();
  const { key, label, icon, argument, detail, pill, exact, prose } = item;
  return (
    <RowPress
      testID={`suggestion-${key}`}
      accessibilityLabel={spoken(label, argument, detail)}
      onPress={() => onChoose(item)}
      style={[styles.row, exact && { backgroundColor: c['color-accent-soft'] }]}
    >
      {icon && <Icon name={icon} color={c['color-muted']} />}
      <View style={styles.words}>
        <Txt variant={prose ? 'smallStrong' : 'mono'} numberOfLines={1}>
          {label}
          {!!argument && <Txt variant="monoSmall" tone="faint">{`  ${argument}`}</Txt>}
        </Txt>
        <Line variant="small" tone="faint" numberOfLines={1} text={detail} />
      </View>
      {!!pill && <Badge label={pill} tone={pill === 'skill' ? 'accent' : 'neutral'} />}
    </RowPress>
  );
}

/**
 * The outer view and the surface must both be able to shrink, or the surface would spill out of
 * its smaller parent. The line for loading or no match uses the same row style as the suggestions,
 * which gives both the same minimum height.
 */
const styles = StyleSheet.create({
  // When there is little room, the list shrinks before the box does.
  givesWay: { flexShrink: 1e3, maxHeight: '100%' },
  shrinks: { flexShrink: 1 },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.sm,
    paddingLeft: SPACE.md,
    paddingRight: SPACE.sm,
    paddingTop: SPACE.sm,
  },
  group: { paddingHorizontal: SPACE.md, paddingTop: SPACE.sm },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.sm,
    minHeight: 48,
    paddingHorizontal: SPACE.md,
    paddingVertical: SPACE.xs,
  },
  words: { flex: 1 },
});
