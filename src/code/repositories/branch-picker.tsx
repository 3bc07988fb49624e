/*
 * Offers the two halves of choosing a branch: a row that shows the current choice, and a sheet
 * that lists the branches. Neither holds state, so the caller keeps the chosen name and opens the
 * sheet when the row is pressed.
 */
import type { BranchDetail } from '@/data/ovgit/records';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import type { Read } from '@/ui/components/feedback/query-states';
import { ListRow } from '@/ui/components/lists/list-row';
import type { PickerSheetProps } from '@/ui/components/sheets/picker-sheet';
import { PickerSheet } from '@/ui/components/sheets/picker-sheet';

interface BranchRowProps {
  /** Empty while no branch is chosen. */
  branch: string;
  /** What the branch is for. */
  role: string;
  onPress: () => void;
  testID: string;
}

/** Names a branch and opens its picker. */
export const BranchRow = ({ branch, role, ...row }: BranchRowProps) => (
  <ListRow
    icon="branch"
    title={branch || 'Pick a branch'}
    titleLines={3}
    subtitle={role}
    value="Change"
    chevron
    {...row}
  />
);

interface BranchPickerProps extends Omit<PickerSheetProps, 'options' | 'selected'> {
  branches: Read<BranchDetail[]>;
  /**
   * Compared by name, since a branch's name is also its option id.
   */
  current: string;
}

/**
 * While nothing is loaded the list is empty rather than undefined. An error goes into the footer,
 * so branches read earlier can still be picked above it.
 */
export function BranchPicker({ branches: { data = [], error }, current, ...sheet }: BranchPickerProps) {
  return (
    <PickerSheet
      {...sheet}
      options={data.map((branch) => ({
        id: branch.name,
        label: branch.name,
        detail: branch.default ? 'default' : undefined,
        icon: 'branch',
      }))}
      selected={[current]}
      footer={error && <ErrorNotice error={error} />}
    />
  );
}
