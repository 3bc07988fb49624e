// The filter chips above a project's issues: what they say, and what they do to the search.
import type { FilterField, IssueSearch } from '@/data/issues/issue-search';
import {
  DEFAULT_SORT,
  DEFAULT_STATE_TAB,
  FILTER_FIELDS,
  filterFromSearch,
  SORT_LABELS,
  STATE_TAB_LABELS,
} from '@/data/issues/issue-search';
import type { IssuePriority } from '@/data/issues/records';
import { PRIORITY_LABELS } from '@/data/issues/words';

import type { IssueLookups } from './field-pickers';
import { nameIn, peopleText } from './field-words';

/**
 * The order here is the order of the chips on the line.
 */
export const CHIP_IDS = ['mine', 'state', 'priority', 'label', 'milestone', 'agent', 'sort'] as const;
export type ChipId = (typeof CHIP_IDS)[number];
/** The chips that open a sheet. Each sets the field of the same name. */
export type PickedChip = Exclude<ChipId, 'mine'>;

export const FILTER_NAMES: Record<FilterField, string> = {
  priority: 'Priority',
  assignee: 'Assignee',
  milestone: 'Milestone',
  label: 'Label',
  repository: 'Repository',
  agent: 'Opened by agent',
};

/**
 * Wider than what the pickers need: a search may hold a repository, though no chip sets one.
 */
type Lookups = IssueLookups & { repositories?: { id: string; name: string }[] };

/** The filter as the hub takes it. */
export const listFilter = filterFromSearch;

/**
 * One entry for each filter that is set, with its name and value in words. The tab and the order
 * are not among them.
 */
export const activeFilters = (search: IssueSearch, lookups: Lookups) =>
  FILTER_FIELDS.flatMap((field) => {
    // A missing field and an empty one both count as not set.
    const id = search[field];
    return id ? [{ field, name: FILTER_NAMES[field], value: filterValue(field, id, lookups) }] : [];
  });

function filterValue(field: FilterField, id: string, { members, labels, milestones, repositories }: Lookups): string {
  // All the names are looked up with the same id, and one is used. An unknown priority is shown as
  // it was written. A milestone, label or repository that is not found gives "…", whether its list
  // is still to come or lacks the id.
  const names: Record<FilterField, string> = {
    priority: PRIORITY_LABELS[id as IssuePriority] ?? id,
    assignee: peopleText(members, id),
    agent: peopleText(members, id),
    milestone: nameIn(milestones, id),
    label: nameIn(labels, id),
    repository: nameIn(repositories, id),
  };
  return names[field];
}

/**
 * A chip is selected when it differs from the default. One that filters then says the chosen
 * value, as "bug" in place of "Label". The state and order chips name their current value even
 * when it is the default.
 */
export function filterChips(search: IssueSearch, lookups: Lookups, myId: string | undefined) {
  const { state = DEFAULT_STATE_TAB, sort = DEFAULT_SORT } = search;
  const active = activeFilters(search, lookups);
  function filter(field: FilterField, unset = FILTER_NAMES[field]) {
    const set = active.find((one) => one.field === field);
    return { label: set?.value ?? unset, selected: set !== undefined };
  }
  const chips: Record<ChipId, { label: string; selected: boolean }> = {
    mine: { label: 'Mine', selected: isMine(search, myId) },
    state: { label: STATE_TAB_LABELS[state], selected: state !== DEFAULT_STATE_TAB },
    priority: filter('priority'),
    label: filter('label'),
    milestone: filter('milestone'),
    agent: filter('agent', 'By agent'),
    sort: { label: SORT_LABELS[sort], selected: sort !== DEFAULT_SORT },
  };
  return CHIP_IDS.map((id) => ({ id, ...chips[id] }));
}

/**
 * The check for undefined is needed: without it, a search with no assignee would match a person
 * whose id is not known yet.
 */
export const isMine = ({ assignee }: IssueSearch, myId: string | undefined) => myId !== undefined && assignee === myId;

/**
 * "Mine" is the assignee filter set to one's own id. It replaces another assignee: from "Scout",
 * the first press by "Ann" gives "Ann", and the second removes the filter.
 */
export function toggleMine(search: IssueSearch, myId: string | undefined): IssueSearch {
  if (myId === undefined) return search;
  return isMine(search, myId) ? withoutFilter(search, 'assignee') : { ...search, assignee: myId };
}

/**
 * Leaves the key out instead of setting it to undefined, and does not touch the search it was
 * given.
 */
export function withoutFilter(search: IssueSearch, field: keyof IssueSearch): IssueSearch {
  const { [field]: _, ...rest } = search;
  return rest;
}

/** The search without its filters. The tab, the order and the search text stay. */
export const withoutFilters = (search: IssueSearch) => FILTER_FIELDS.reduce(withoutFilter, search);

/** The option that stands for a field which is not set. */
export const defaultPick = (chip: PickedChip): string =>
  chip === 'state' ? DEFAULT_STATE_TAB : chip === 'sort' ? DEFAULT_SORT : '';

/**
 * Defaults are not stored. With { state: 'done', sort: 'manual' }, picking the tab "open" gives {
 * sort: 'manual' }. For the other filters the default is '', so "Any" removes them.
 */
export const withPick = (search: IssueSearch, chip: PickedChip, id: string): IssueSearch =>
  id === defaultPick(chip) ? withoutFilter(search, chip) : { ...search, [chip]: id };
