/*
 * Shows an issue's fields as rows and lets the person change them through one shared sheet. Rows
 * and sheet both ask `fieldLook` for what to show. A pick goes to `onChange` as an edit of one
 * field, and the card shows it when the caller passes new `values`.
 */
import { useState } from 'react';

import type { IssueFieldValues } from '@/data/issues/issue-edits';
import type { IssueEdit } from '@/data/issues/records';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowCard } from '@/ui/components/lists/row-card';
import { PickerSheet } from '@/ui/components/sheets/picker-sheet';
import { Aside } from '@/ui/components/text/txt';
import { useKept } from '@/ui/hooks/use-kept';

import type { IssueField, IssueLookups } from './field-pickers';
import { fieldLook } from './field-pickers';

/**
 * Also the order of the rows when the caller does not choose.
 */
const ALL_FIELDS: IssueField[] = ['state', 'priority', 'assignee', 'labels', 'milestone'];

export interface IssueFieldsProps extends IssueLookups {
  values: IssueFieldValues;
  /** Called with one changed field. The card does not change its own values: see `valuesWith`. */
  onChange: (change: IssueEdit) => void;
  /**
   * Takes the chevron and the press from the rows, and keeps the sheet closed even if a field was
   * open.
   */
  readOnly?: boolean;
  /** The rows to show, in their order. */
  fields?: readonly IssueField[];
}

/** The card of an issue's fields. Each row opens a sheet to pick from. */
export function IssueFields({ values, onChange, readOnly = false, fields = ALL_FIELDS, ...lookups }: IssueFieldsProps) {
  const [open, setOpen] = useState<IssueField | null>(null);
  const { value: shown } = useKept(open);
  // Made anew on each drawing from the current values, so the marks in an open sheet follow the
  // picks. This matters for labels, where several can be picked one after another.
  const picker = shown && fieldLook(shown, values, lookups);
  return (
    <>
      <RowCard testID="issue-fields">
        {fields.map((field) => {
          // The other parts of the look, such as the options, are for the sheet and are not used
          // here.
          const { title, value, icon, leading } = fieldLook(field, values, lookups);
          return (
            <ListRow
              key={field}
              {...{ title, value, icon, leading }}
              testID={`field-${field}`}
              chevron={!readOnly}
              onPress={readOnly ? undefined : () => setOpen(field)}
            />
          );
        })}
      </RowCard>
      {picker && (
        <PickerSheet
          testID="field-picker"
          title={picker.title}
          open={open !== null && !readOnly}
          onClose={() => setOpen(null)}
          options={picker.options()}
          selected={picker.selected}
          multi={shown === 'labels'}
          onPick={(id) => onChange(picker.changeOf(id))}
          footer={shown === 'labels' && lookups.labels?.length === 0 && <Aside>No labels in this project yet.</Aside>}
        />
      )}
    </>
  );
}
