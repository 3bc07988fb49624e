// What the model picker lists: the models of one place, the starred ones, or those that match a search.
import type { ModelOption } from '@/core/hub/machine';
import { fuzzyScore } from '@/lib/fuzzy-score';

import { favouriteKey } from './favourites';
import type { ModelSection } from './model-sections';
import { providerLabel } from './providers';

type Places = readonly ModelSection[];

/** Every other view is named by the id of its place. */
export const STARRED_VIEW = 'starred';

/** The models of this provider have hyphens in their plain names. */
const NEVER_DATED = 'antigravity';

export interface ModelRow {
  section: ModelSection;
  option: ModelOption;
  /** A fixed version of a model. The others follow the newest version. */
  dated: boolean;
}

const usable = (places: Places) => places.filter(({ disabled }) => !disabled);

/** The best match first. */
export function searchModels(places: Places, query: string) {
  if (query.trim() === '') return [];
  const found = usable(places).flatMap((section) =>
    section.models.flatMap((option) => {
      const label = `${providerLabel(section.provider)} · ${option.label}${section.account && ` (${section.title})`}`;
      const score = option.value === '' ? undefined : fuzzyScore(query, `${label} ${option.model ?? ''}`);
      return score === undefined ? [] : { score, result: { section, option, label } };
    }),
  );
  return found.sort((a, b) => b.score - a.score).map(({ result }) => result);
}

/** Each once, under the first place that offers it. */
export function starredModels(places: Places, favourites: readonly string[]): ModelRow[] {
  const rows = usable(places).flatMap((section) => section.models.map((option) => ({ section, option, dated: false })));
  return favourites.flatMap(
    (key) => rows.find(({ section, option }) => favouriteKey(section.provider, option.value) === key) ?? [],
  );
}

export const openingView = (places: Places, chosenId: string, favourites: readonly string[]) =>
  starredModels(places, favourites).length > 0 ? STARRED_VIEW : chosenId;

export function viewRows(
  places: Places,
  view: string,
  currentId: string,
  favourites: readonly string[],
  query: string,
): ModelRow[] {
  if (query.trim() !== '') return searchModels(places, query).map((result) => ({ ...result, dated: false }));
  if (view === STARRED_VIEW) {
    const currentFirst = [...places].sort((a, b) => Number(b.id === currentId) - Number(a.id === currentId));
    return starredModels(currentFirst, favourites);
  }
  const section = places.find(({ id }) => id === view);
  if (!section) return [];
  return section.models
    .map((option) => ({ section, option, dated: section.provider !== NEVER_DATED && option.value.includes('-') }))
    .sort((a, b) => Number(a.dated) - Number(b.dated));
}
