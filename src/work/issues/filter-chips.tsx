/*
 * Shows the search as a line of chips and turns presses and picks into a new search. The search
 * belongs to the caller: nothing is changed here, and `onChange` gets a whole new one. "Mine"
 * switches at once, while the other chips set `open`, which brings up a single sheet shared by
 * them all. What the chips say and how a pick changes the search comes from `issue-filters`; the
 * options of the sheets are made here.
 */
import { useState } from 'react';

import { displayName, isAgentMember } from '@/core/hub/people/names';
import { useMyId } from '@/core/hub/people/use-my-id';
import type { IssueSearch, StateTab } from '@/data/issues/issue-search';
import { ISSUE_SORTS, SORT_LABELS, STATE_TAB_LABELS, STATE_TABS } from '@/data/issues/issue-search';
import { isOpenMilestone, MILESTONE_STATE_LABELS } from '@/data/issues/milestones';
import type { IssueState } from '@/data/issues/records';
import { Chip, ChipLine } from '@/ui/components/keys/chip';
import type { IconName } from '@/ui/components/marks/icon-paths';
import type { PickerSheetProps, PickOption } from '@/ui/components/sheets/picker-sheet';
import { PickerSheet } from '@/ui/components/sheets/picker-sheet';
import { useKept } from '@/ui/hooks/use-kept';

import type { IssueLookups } from './field-pickers';
import { priorityOptions, stateLeading } from './field-pickers';
import type { ChipId, PickedChip } from './issue-filters';
import { defaultPick, filterChips, toggleMine, withPick } from './issue-filters';

/**
 * Chips that are not named here have no icon.
 */
const ICONS: Partial<Record<ChipId, IconName>> = { mine: 'user', sort: 'list' };

export interface FilterChipsProps {
  search: IssueSearch;
  lookups: IssueLookups;
  onChange: (search: IssueSearch) => void;
}

/** The line of chips that narrow and order a list of issues, with their sheets. */
export function FilterChips({ search, lookups, onChange }: FilterChipsProps) {
  const myId = useMyId();
  // The chip whose sheet is up. `open` decides whether the sheet is open, and `shown` decides what
  // is in it, so the two are read apart below.
  const [open, setOpen] = useState<PickedChip | null>(null);
  const { value: shown } = useKept(open);

  const hasAgents = lookups.members?.some(isAgentMember);
  // The agent chip is left out while no agent is known, which includes the time before the members
  // arrive. If the search already filters by an agent it stays, or the person could not see or
  // clear that filter.
  const chips = filterChips(search, lookups, myId).filter(
    ({ id, selected }) => id !== 'agent' || hasAgents || selected,
  );

  return (
    <>
      <ChipLine testID="issue-filters">
        {chips.map(({ id, ...chip }) => (
          <Chip
            key={id}
            {...chip}
            testID={`filter-${id}`}
            icon={ICONS[id]}
            onPress={() => (id === 'mine' ? onChange(toggleMine(search, myId)) : setOpen(id))}
          />
        ))}
      </ChipLine>
      {shown && (
        <PickerSheet
          {...chipPickers(lookups)[shown]}
          open={open !== null}
          onClose={() => setOpen(null)}
          selected={[search[shown] ?? defaultPick(shown)]}
          onPick={(id) => onChange(withPick(search, shown, id))}
        />
      )}
    </>
  );
}

/**
 * The marks are those of issue states, and a tab is not a state. "All" has no state of its own, so
 * it borrows the mark of one in progress.
 */
const TAB_MARKS: Record<StateTab, IssueState> = {
  open: 'todo',
  done: 'done',
  cancelled: 'cancelled',
  all: 'in_progress',
};

type Picker = Pick<PickerSheetProps, 'title' | 'options'>;

/**
 * The ids must be the values that the search holds, since a picked id is written into it as it is.
 * The first option of each filter has the id '', which `defaultPick` also gives for it, so it is
 * marked when nothing is set and clears the filter when picked. Lists that have not arrived count
 * as empty, and leave that option alone in the sheet. Closed milestones are offered too, with a
 * word that says so.
 */
const chipPickers = ({ members = [], labels = [], milestones = [] }: IssueLookups): Record<PickedChip, Picker> => ({
  state: {
    title: 'Show',
    options: STATE_TABS.map((id) => ({ id, label: STATE_TAB_LABELS[id], leading: stateLeading(TAB_MARKS[id]) })),
  },
  priority: { title: 'Priority', options: [{ id: '', label: 'Any priority', icon: 'filter' }, ...priorityOptions()] },
  label: {
    title: 'Label',
    options: [{ id: '', name: 'Any label' }, ...labels].map(({ id, name }) => ({ id, label: name, icon: 'tag' })),
  },
  milestone: {
    title: 'Milestone',
    options: [
      { id: '', label: 'Any milestone', icon: 'milestone' },
      ...milestones.map((milestone): PickOption => ({
        id: milestone.id,
        label: milestone.name,
        detail: isOpenMilestone(milestone) ? undefined : MILESTONE_STATE_LABELS.closed,
        icon: 'milestone',
      })),
    ],
  },
  agent: {
    title: 'Opened by an agent',
    options: [
      { id: '', label: 'Anyone', icon: 'user' },
      ...members
        .filter(isAgentMember)
        .map((agent): PickOption => ({ id: agent.id, label: displayName(agent), icon: 'sparkle' })),
    ],
  },
  sort: { title: 'Order', options: ISSUE_SORTS.map((id) => ({ id, label: SORT_LABELS[id], icon: 'list' })) },
});
