// A place is one agent login of a device, as the model picker shows it.
import type { ModelOption } from '@/core/hub/machine';
import { initialsOf } from '@/lib/initials';

import { chosenModelLabel, effortsOf, pickerLabel } from './model-choice';
import type { ModelSection } from './model-sections';
import { sectionId } from './model-sections';
import { providerLabel } from './providers';
import type { CatalogModel } from './records';
import type { SessionChoice } from './remembered-choice';

type Places = readonly ModelSection[];

export const accountInitials = ({ account, title }: ModelSection) => (account === '' ? '' : initialsOf(title));

/** A provider's only login goes by the provider's name, not by that of its folder. */
export function placeName(place: ModelSection, places: Places): string {
  if (place.account === '' || place.label) return place.title;
  const logins = places.filter(({ provider, account }) => provider === place.provider && account !== '');
  return logins.length > 1 ? place.title : providerLabel(place.provider);
}

/** The first place stands in for one that is gone. */
export const placeOf = (places: Places, { provider, account }: SessionChoice): ModelSection | undefined =>
  places.find(({ id }) => id === sectionId(provider, account)) ?? places[0];

/** "Work · Opus 5.5 · High" */
export function choiceLabel(places: Places, choice: SessionChoice): string {
  const place = placeOf(places, choice);
  const { model, effort } = choice;
  const models = place?.models ?? [];
  return pickerLabel(
    place ? placeName(place, places) : '',
    chosenModelLabel(models, model),
    effort,
    effortsOf(models, model),
  );
}

/**
 * What a tap on a place does. Another login of the same provider is chosen at once; the models of any other place are
 * only shown.
 */
export function railClick(places: Places, currentId: string, tappedId: string): 'switch' | 'view' {
  const current = places.find(({ id }) => id === currentId);
  const tapped = places.find(({ id }) => id === tappedId);
  return tapped && tapped !== current && !tapped.disabled && tapped.provider === current?.provider ? 'switch' : 'view';
}

export const anyNew = (places: Places) => places.some(({ models }) => models.some(({ isNew }) => isNew));

/** Adds the models that the device has reported to the hub, and marks the new ones. */
export function withCatalog(places: Places, catalogue: readonly CatalogModel[], machineId: string | undefined): Places {
  if (!machineId || catalogue.length === 0) return places;
  return places.map((place) => {
    const entries = catalogue.filter(
      ({ machine_id, provider, account }) =>
        machine_id === machineId &&
        provider === place.provider &&
        (account === place.account || (account === '' && place.isDefault)),
    );
    return entries.length === 0 ? place : { ...place, models: merged(place.models, entries) };
  });
}

function merged(own: readonly ModelOption[], entries: readonly CatalogModel[]): ModelOption[] {
  // The options are keyed by their value, as a default login can be listed twice: under its folder, and as the default.
  const options = new Map(own.map((option) => [option.value, option]));
  for (const { value, label, description, efforts, new: isNew } of entries) {
    const option = options.get(value) ?? { value, label: label || value, description, efforts };
    options.set(value, isNew ? { ...option, isNew } : option);
  }
  return [...options.values()];
}
