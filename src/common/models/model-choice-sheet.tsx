/*
 * Joins the model picker to a single choice of place, model and effort. Each pick is reported as a
 * whole new choice through `onChoose`; nothing is kept here, so the caller has to pass it back in.
 */
import { useFavouriteModels } from '@/data/models/favourites';
import { choiceOfModel, effortsOf } from '@/data/models/model-choice';
import { placeOf } from '@/data/models/places';
import type { SessionChoice } from '@/data/models/remembered-choice';

import type { ModelSheetProps } from './model-sheet';
import { ModelSheet } from './model-sheet';

interface ModelChoiceSheetProps extends Pick<ModelSheetProps, 'open' | 'onClose' | 'machineId' | 'sections'> {
  choice: SessionChoice;
  onChoose: (choice: SessionChoice) => void;
}

/** The model picker over one choice, with the person's own stars. */
export function ModelChoiceSheet({ choice, onChoose, ...sheet }: ModelChoiceSheetProps) {
  const { favourites, onStar } = useFavouriteModels();
  // May find nothing, for instance when the sections are empty. The sheet then gets '' as its
  // section, and the efforts are worked out from an empty list.
  const place = placeOf(sheet.sections, choice);

  // A pick from a place that is no longer among the sections is ignored.
  function chooseModel(placeId: string, model: string) {
    const picked = sheet.sections.find(({ id }) => id === placeId);
    if (picked) onChoose(choiceOfModel(picked, model, choice.effort));
  }

  return (
    <ModelSheet
      {...sheet}
      section={place?.id ?? ''}
      model={choice.model}
      effort={choice.effort}
      efforts={effortsOf(place?.models ?? [], choice.model)}
      favourites={favourites}
      onModel={chooseModel}
      onEffort={(effort) => onChoose({ ...choice, effort })}
      onStar={onStar}
    />
  );
}
