import { useState } from 'react';

import type { IssueFieldValues } from '@/data/issues/issue-edits';
import type { IssueChange } from '@/data/issues/records';
import { PRIORITY_LABELS, STATE_LABELS } from '@/data/issues/words';
import type { ListRowProps } from '@/ui/components/list-row';
import { ListRow } from '@/ui/components/list-row';
import { PickerSheet } from '@/ui/components/picker-sheet';
import { RowCard } from '@/ui/components/row-card';
import { Txt } from '@/ui/components/txt';
import { useKept } from '@/ui/hooks/use-kept';

import type { IssueField, IssueLookups } from './field-pickers';
import { AssigneeFace, fieldPicker, priorityLeading, stateLeading, Well } from './field-pickers';
import { chosenLabels, labelsText, milestoneText, peopleText } from './field-words';
import { LabelDot } from './issue-marks';

const TITLES: Record<IssueField, string> = {
  state: 'State',
  priority: 'Priority',
  assignee: 'Assignee',
  labels: 'Labels',
  milestone: 'Milestone',
};
const ALL_FIELDS = Object.keys(TITLES) as IssueField[];

export interface IssueFieldsProps extends IssueLookups {
  values: IssueFieldValues;
  /** Called with one changed field. The card does not change its own values: see `valuesWith`. */
  onChange: (change: IssueChange) => void;
  readOnly?: boolean;
  /** The rows to show, in their order. */
  fields?: readonly IssueField[];
}

/** The card of an issue's fields. Each row opens a sheet to pick from. */
export function IssueFields({ values, onChange, readOnly = false, fields = ALL_FIELDS, ...lookups }: IssueFieldsProps) {
  const [open, setOpen] = useState<IssueField | null>(null);
  const { value: shown } = useKept(open);
  const rows = fieldRows(values, lookups);
  const picker = shown && fieldPicker(shown, values, lookups);
  return (
    <>
      <RowCard testID="issue-fields">
        {fields.map((field) => (
          <ListRow
            key={field}
            {...rows[field]}
            testID={`field-${field}`}
            title={TITLES[field]}
            chevron={!readOnly}
            onPress={readOnly ? undefined : () => setOpen(field)}
          />
        ))}
      </RowCard>
      {picker && (
        <PickerSheet
          testID="field-picker"
          title={TITLES[shown]}
          open={open !== null && !readOnly}
          onClose={() => setOpen(null)}
          options={picker.options}
          selected={picker.selected}
          multi={shown === 'labels'}
          onPick={(id) => onChange(picker.changeOf(id))}
          footer={shown === 'labels' && lookups.labels?.length === 0 && <NoLabels />}
        />
      )}
    </>
  );
}

const NoLabels = () => (
  <Txt variant="small" tone="faint">
    No labels in this project yet.
  </Txt>
);

type FieldRow = Pick<ListRowProps, 'value' | 'icon' | 'leading'>;

function fieldRows(
  values: IssueFieldValues,
  { members, labels, milestones }: IssueLookups,
): Record<IssueField, FieldRow> {
  const { state, priority, assigneeId, labelIds, milestoneId } = values;
  const dots = chosenLabels(labels, labelIds)
    .slice(0, 3)
    .map((label) => <LabelDot key={label.id} label={label} size={7} />);
  return {
    state: { value: STATE_LABELS[state], leading: stateLeading(state, 18) },
    priority: { value: PRIORITY_LABELS[priority], leading: priorityLeading(priority, 18) },
    assignee: {
      value: peopleText(members, assigneeId),
      icon: 'user',
      leading: assigneeId ? <AssigneeFace id={assigneeId} members={members} size={24} /> : undefined,
    },
    labels: {
      value: labelsText(labels, labelIds),
      icon: 'tag',
      leading: dots.length > 0 ? <Well>{dots}</Well> : undefined,
    },
    milestone: { value: milestoneText(milestones, milestoneId), icon: 'milestone' },
  };
}
