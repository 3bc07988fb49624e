import type { IconName } from '@/ui/components/marks/icon-paths';

export interface SuggestionItem {
  key: string;
  label: string;
  /** The text that takes the place of what was typed. */
  insert: string;
  icon?: IconName;
  argument?: string;
  detail?: string;
  pill?: string;
  /** The person has typed exactly this one's name. */
  exact?: boolean;
  /** The label is a title of several words, not a name. */
  prose?: boolean;
}

export interface SuggestionGroup {
  /** Empty for a group without a header. */
  label: string;
  items: SuggestionItem[];
}

export interface SuggestionState {
  groups: SuggestionGroup[];
  loading: boolean;
  /** The words for when nothing matches. Without them the list is hidden then. */
  empty?: string;
}

export const PER_GROUP = 8;

export const withRows = (groups: SuggestionGroup[]) => groups.filter(({ items }) => items.length > 0);

/** The entries that have a rank, the lowest first. Equal ones keep their order. */
export const ranked = <Entry>(entries: readonly Entry[], rankOf: (entry: Entry) => number | undefined) =>
  entries
    .flatMap((entry) => {
      const rank = rankOf(entry);
      return rank === undefined ? [] : { entry, rank };
    })
    .sort((a, b) => a.rank - b.rank);

/** A match in a name counts four times as much as one in a description. */
export const rankOfScores = (byName: number | undefined, byDescription: number | undefined) =>
  byName === undefined && byDescription === undefined ? undefined : -Math.max(4 * (byName ?? 0), byDescription ?? 0);

export function firstOfEach<Entry>(entries: readonly Entry[], nameOf: (entry: Entry) => string): Entry[] {
  const seen = new Set<string>();
  return entries.filter((entry) => !seen.has(nameOf(entry)) && seen.add(nameOf(entry)));
}

/** Whether a text holds every word of the query, in any case. */
export function holdsWords(text: string, query: string, between = /[\s-]+/): boolean {
  const lower = text.toLowerCase();
  return query
    .toLowerCase()
    .split(between)
    .every((word) => lower.includes(word));
}
