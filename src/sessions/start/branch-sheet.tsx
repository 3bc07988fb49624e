/*
 * Shows a list of branches that can be searched, and turns the same search text into the name of a
 * new branch where the caller allows it. The text is filtered against the options, checked as a
 * branch name, and built into rows for the picker. Special rows carry ids that no branch can have,
 * and the pick handler sorts them out before it passes a branch name on.
 */
import { useState } from 'react';

import { Notice } from '@/ui/components/feedback/notice';
import { TextBox } from '@/ui/components/fields/text-box';
import type { PickOption } from '@/ui/components/sheets/picker-sheet';
import { PickerSheet } from '@/ui/components/sheets/picker-sheet';

import { branchNameProblem, canCreateBranch } from './branch-names';
import type { BranchOption } from './branch-options';
import type { StartSheet } from './start-sheet';
import { NAMED_FOR_YOU } from './start-words';

// The id of the row for a new branch. It has a blank, which no branch's name can have.
const NEW_ROW = 'new branch';
/**
 * Has a blank for the same reason as the id above.
 */
const UNNAMED_ROW = 'unnamed branch';
/**
 * Its row is disabled, so the pick handler has no case for it.
 */
const EMPTY_ROW = 'no branch';

interface BranchSheetProps extends StartSheet {
  title: string;
  subtitle: string;
  options: readonly BranchOption[];
  /**
   * Undefined marks no row as selected.
   */
  value: string | undefined;
  onPick: (name: string) => void;
  /** If it is given, the person can also type the name of a new branch. */
  onCreate?: (name: string) => void;
  /** If it is given, the person can leave the choice to the device again. */
  onClear?: () => void;
}

export function BranchSheet({ options, value, onPick, onCreate, onClear, ...sheet }: BranchSheetProps) {
  // Cleared once the sheet is dismissed, so the next opening starts with the full list.
  const [search, setSearch] = useState('');
  const query = search.trim();
  // Only a sheet that can create a branch complains about the name. Elsewhere the text is a mere
  // search.
  const problem = onCreate && branchNameProblem(query);

  // A branch that cannot be taken stays in the list, disabled, with the reason in place of its
  // hint.
  const rows: PickOption[] = options
    .filter(({ name }) => name.toLowerCase().includes(query.toLowerCase()))
    .map(({ name, hint, unavailable }) => ({
      id: name,
      label: name,
      detail: unavailable ?? hint,
      icon: 'branch',
      disabled: !!unavailable,
    }));
  // The name is checked against all options, not only the rows left by the search. With main in
  // the list, "main/old" matches no row and still cannot be created, so the person reads that no
  // branch matches.
  if (
    onCreate &&
    canCreateBranch(
      query,
      options.map(({ name }) => name),
    )
  ) {
    rows.unshift({ id: NEW_ROW, testID: `${sheet.testID}-new`, label: `New branch ${query}`, icon: 'plus' });
  }
  // Needs an empty search, while a new branch needs a name, so the two extra rows do not appear
  // together.
  if (onClear && query === '') {
    rows.unshift({ id: UNNAMED_ROW, testID: `${sheet.testID}-unnamed`, label: NAMED_FOR_YOU, icon: 'sparkle' });
  }
  if (rows.length === 0) {
    const label = options.length === 0 ? 'This device has no branches to show yet.' : 'No branch matches.';
    rows.push({ id: EMPTY_ROW, label, disabled: true });
  }

  return (
    <PickerSheet
      {...sheet}
      rowTestID={sheet.testID}
      options={rows}
      selected={value ? [value] : []}
      onPick={(id) => {
        // Passes on the trimmed text, which is also what the row's label showed.
        if (id === NEW_ROW) onCreate?.(query);
        else if (id === UNNAMED_ROW) onClear?.();
        else onPick(id);
      }}
      onDismissed={() => setSearch('')}
      search={
        <>
          <TextBox
            testID={`${sheet.testID}-search`}
            accessibilityLabel="Search branches"
            placeholder="Search branches…"
            mono
            autoCapitalize="none"
            autoCorrect={false}
            spellCheck={false}
            value={search}
            onChangeText={setSearch}
          />
          {problem && <Notice tone="info" message={problem} />}
        </>
      }
    />
  );
}
