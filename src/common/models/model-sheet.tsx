/*
 * Draws the sheet in which a login, a model and an effort are picked. ModelSheet joins the given
 * sections with the device's catalogue into places, and Models shows one view of them at a time,
 * or the search hits. A pick is not stored here: it goes up through onModel and chooseModel to
 * onChoose, and the marks move once the parent passes a new `choice` down. The view and the search
 * text are local state of Models. The effort chips report straight to onChoose and leave the rest
 * of the choice as it was.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { useMarkModelsSeen } from '@/data/models/changes';
import { favouriteKey, useFavouriteModels } from '@/data/models/favourites';
import { choiceOfModel, chosenModelLabel, effortLabel, effortsOf, isChosen } from '@/data/models/model-choice';
import { openingView, STARRED_VIEW, viewRows } from '@/data/models/model-rows';
import type { ModelSection } from '@/data/models/model-sections';
import { railSections } from '@/data/models/model-sections';
import { anyNew, placeName, placeOf, railClick, withCatalog } from '@/data/models/places';
import { useModelCatalog } from '@/data/models/queries';
import type { SessionChoice } from '@/data/models/remembered-choice';
import { hideKeyboard } from '@/platform/typing';
import { SearchField } from '@/ui/components/fields/search-field';
import { Chip } from '@/ui/components/keys/chip';
import { Key } from '@/ui/components/keys/key';
import { ListHeading } from '@/ui/components/lists/list-heading';
import { RowDivider } from '@/ui/components/lists/list-row';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { useKeyboardUp } from '@/ui/components/pages/keyboard';
import { Wrap } from '@/ui/components/pages/wrap';
import type { SheetState } from '@/ui/components/sheets/sheet';
import { Sheet } from '@/ui/components/sheets/sheet';
import { Aside } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

import { ModelLine } from './model-line';
import { LoginLine, PlaceRail } from './place-rail';
import { SheetLimits } from './sheet-limits';

interface ModelSheetProps extends SheetState {
  /** The device whose further models and plan limits are shown. */
  machineId?: string;
  sections: readonly ModelSection[];
  choice: SessionChoice;
  onChoose: (choice: SessionChoice) => void;
}

/**
 * Picks an agent's login, a model and an effort. The screen that opens the sheet keeps the choice, and a pick does not
 * close the sheet.
 */
export function ModelSheet({ open, onClose, machineId, sections, choice, onChoose }: ModelSheetProps) {
  // The login and its efforts are read from `sections`, while the list below is drawn from
  // `places`, which have been through withCatalog as well.
  const place = placeOf(sections, choice);
  const section = place?.id ?? '';
  const places = withCatalog(railSections(sections, section), useModelCatalog(machineId), machineId);
  // When the choice matches no place, the first one stands in, so the subtitle and the list still
  // have a login to show. With no places at all this is undefined, and the subtitle is left out.
  const current = places.find(({ id }) => id === section) ?? places[0];
  const modelLabel = current && chosenModelLabel(current.models, choice.model);
  const keyboardUp = useKeyboardUp();
  const markSeen = useMarkModelsSeen();

  // Looks the login up in `sections`, so a pick under an id that is not among them is dropped. The
  // present effort goes along, and choiceOfModel makes the new choice from the three.
  function chooseModel(placeId: string, model: string) {
    const picked = sections.find(({ id }) => id === placeId);
    if (picked) onChoose(choiceOfModel(picked, model, choice.effort));
  }

  // The Done key and the sheet's own closing both end here. Marking as seen waits for this moment,
  // and is skipped when no place has anything new.
  function close() {
    if (anyNew(places)) markSeen.mutate();
    onClose();
  }

  return (
    <Sheet
      testID="model-sheet"
      open={open}
      onClose={close}
      scroll={false}
      title="Agent and model"
      subtitle={current && `${placeName(current, places)} · ${modelLabel}`}
      action={<Key testID="model-done" label="Done" kind="ghost" size="sm" onPress={close} />}
    >
      <View style={styles.body}>
        <Models
          machineId={machineId}
          places={places}
          currentId={current?.id ?? section}
          model={choice.model}
          onModel={chooseModel}
        />
        {/* While someone searches, the list needs the little room above the keyboard. */}
        {!keyboardUp && (
          <>
            <RowDivider inset={0} />
            <View style={styles.block}>
              <SectionHeader label={current ? `Effort · ${modelLabel}` : 'Effort'} />
              <Efforts
                efforts={effortsOf(place?.models ?? [], choice.model)}
                effort={choice.effort}
                onEffort={(effort) => onChoose({ ...choice, effort })}
              />
            </View>
          </>
        )}
      </View>
    </Sheet>
  );
}

interface ModelsProps {
  machineId?: string;
  places: readonly ModelSection[];
  currentId: string;
  model: string;
  onModel: (placeId: string, model: string) => void;
}

/** Made anew for each opening, so the view and the search start afresh. */
function Models({ machineId, places, currentId, model, onModel }: ModelsProps) {
  const { favourites, onStar } = useFavouriteModels();
  // The function runs on the first render alone, so a later change of login or stars does not move
  // the view while the person is looking at it.
  const [view, setView] = useState(() => openingView(places, currentId, favourites));
  const [query, setQuery] = useState('');
  // Blanks alone are no search: with two spaces typed, the rail and the login line stay.
  const searching = query.trim() !== '';
  // Undefined during a search and for a view that is no place's id, such as the starred one: the
  // login line and the limits belong above the models of a single login.
  const viewed = searching ? undefined : places.find(({ id }) => id === view);
  const rows = viewRows(places, view, currentId, favourites, query);

  // The view and the search text are left alone, so the person can go on picking from the same
  // rows.
  function pick(placeId: string, value: string) {
    hideKeyboard();
    onModel(placeId, value);
  }

  function show(id: string) {
    // A tap that counts as a switch changes the login too, not just the view. The model is kept
    // only if the new login lists the very same value: with 'a' chosen and a login that offers 'b'
    // and 'c', onModel gets an empty model.
    if (railClick(places, currentId, id) === 'switch') {
      const offered = places.some((place) => place.id === id && place.models.some(({ value }) => value === model));
      onModel(id, offered ? model : '');
    }
    setView(id);
    setQuery('');
  }

  // The list is keyed by the view, so a change of view mounts it anew and it begins at its top.
  // The heading goes above a dated row that follows no dated one: for undated, undated, dated,
  // dated the rows get nothing, a divider, the heading and a divider.
  return (
    <>
      <SearchField
        testID="model-search"
        placeholder="Search models…"
        label="Search models"
        value={query}
        onChange={setQuery}
      />
      {!searching && (
        <PlaceRail places={places} view={view} currentId={currentId} starred={favourites.length > 0} onShow={show} />
      )}
      <ScrollView
        key={view}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
        contentContainerStyle={searching && styles.found}
      >
        {viewed && (
          <View style={[styles.block, styles.login]}>
            <LoginLine place={viewed} />
            {!!machineId && <SheetLimits machine_id={machineId} provider={viewed.provider} account={viewed.account} />}
          </View>
        )}
        {rows.length === 0 && (
          <Aside style={styles.nothing}>{searching ? 'No model matches.' : 'Star a model (☆) to keep it here.'}</Aside>
        )}
        {rows.map(({ section, option, dated }, at) => {
          // Built from the provider and not the login, so two logins of one provider share the
          // star of a model. The row's React key uses the section's id instead, which keeps those
          // two rows apart.
          const key = favouriteKey(section.provider, option.value);
          return (
            <View key={`${section.id} ${option.value}`}>
              {dated && !rows[at - 1]?.dated ? <ListHeading label="Older and dated" /> : at > 0 && <RowDivider />}
              <ModelLine
                place={section}
                option={option}
                namesPlace={searching || view === STARRED_VIEW}
                chosen={section.id === currentId && isChosen(section.models, option, model)}
                starred={favourites.includes(key)}
                onPress={() => pick(section.id, option.value)}
                onStar={() => onStar(key)}
              />
            </View>
          );
        })}
      </ScrollView>
    </>
  );
}

interface EffortsProps {
  efforts: readonly string[];
  effort: string;
  onEffort: (level: string) => void;
}

/**
 * Puts an empty level before the given ones, as the choice of no particular effort: 'low' and
 * 'high' make three chips, the first with the test ID `effort-default`. Without any levels that
 * chip is left out too, and a sentence takes its place.
 */
function Efforts({ efforts, effort, onEffort }: EffortsProps) {
  if (efforts.length === 0) {
    return <Aside>This model has no effort levels.</Aside>;
  }
  return (
    <Wrap>
      {['', ...efforts].map((level) => (
        <Chip
          key={level}
          testID={`effort-${level || 'default'}`}
          label={effortLabel(level)}
          selected={level === effort}
          onPress={() => onEffort(level)}
        />
      ))}
    </Wrap>
  );
}

const styles = StyleSheet.create({
  // The sheet is as high for every view, so that the rail stays under the finger.
  body: { height: 620, flexShrink: 1 },
  block: { paddingHorizontal: SPACE.lg },
  login: { gap: SPACE.sm, paddingBottom: SPACE.sm },
  found: { paddingTop: SPACE.sm },
  nothing: { padding: SPACE.xl, textAlign: 'center' },
});
