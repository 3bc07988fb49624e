/*
 * Draws one sheet that both makes and edits a milestone, the presence of `milestone` deciding
 * which. The typed fields live in a kept form as plain strings; on each render they are read into
 * a checked `form`, or into nothing while the name or date is unusable. Pressing the save key
 * hands that form to `make` or `change`, which send it through `kept.send` and close the sheet on
 * success. The quick date chips write to the same date field as the text box.
 */
import { useRef } from 'react';

import { useKeptForm } from '@/common/drafts/kept-form';
import { KeptNote } from '@/common/drafts/kept-note';
import { useToday } from '@/data/calendar/use-today';
import { useCreateMilestone, useUpdateMilestone } from '@/data/issues/changes';
import type { MilestoneForm } from '@/data/issues/milestones';
import {
  cleanMilestoneName,
  MILESTONE_NAME_RULE,
  milestoneChanges,
  quickDates,
  readTargetDate,
} from '@/data/issues/milestones';
import type { MilestoneRecord } from '@/data/issues/records';
import type { TextFieldHandle } from '@/platform/text-field-props';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { showToast } from '@/ui/components/feedback/toasts';
import { TextBox } from '@/ui/components/fields/text-box';
import { Chip } from '@/ui/components/keys/chip';
import { Wrap } from '@/ui/components/pages/wrap';
import type { Opened } from '@/ui/components/sheets/opened-anew';
import { openedAnew } from '@/ui/components/sheets/opened-anew';
import { WritingSheet } from '@/ui/components/sheets/sheet';
import { Caption } from '@/ui/components/text/txt';
import { useStillFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';
import { FormKey } from '@/work/form-key';

export interface MilestoneSheetProps {
  projectId: string;
  /** The milestone to edit. Without it a new one is made. */
  milestone?: MilestoneRecord;
  /**
   * Called after a new milestone is made, and not after an edit. It is skipped when the sheet was
   * closed or the screen lost focus in the meantime.
   */
  onCreated?: (milestone: MilestoneRecord) => void;
}

/**
 * `Form` can be wrapped above its definition because function declarations are hoisted. As a
 * `const` arrow it would not be initialised yet when this line runs.
 */
export const MilestoneSheet = openedAnew(Form);

/**
 * Turns a record into the strings that the boxes edit, with missing values as empty text. It gives
 * both the starting fields and the latest record's fields in `change`, so the two stay comparable
 * key by key.
 */
const fieldsOf = (milestone?: MilestoneRecord) => ({
  name: milestone?.name ?? '',
  description: milestone?.description ?? '',
  date: milestone?.target_date ?? '',
});

function Form({ projectId, milestone, onCreated, ...sheet }: Opened<MilestoneSheetProps>) {
  const nameBox = useRef<TextFieldHandle>(null);
  // An edit is kept under the milestone's own id and a new one under the project's id, so drafts
  // of different milestones don't share a key.
  const kept = useKeptForm(`milestone:${milestone?.id ?? projectId}`, fieldsOf(milestone), {
    words: ['name', 'description'],
    edits: !!milestone,
  });
  const { name: typedName, description, date: typedDate } = kept.form;
  const setDate = (day: string) => kept.change({ date: day });

  const name = cleanMilestoneName(typedName);
  const date = readTargetDate(typedDate);
  // Exists only when both fields pass their checks. The save key is disabled without it, and its
  // `onPress` tests it again, which also narrows the type.
  const form = name !== null && date.ok ? { name, description, targetDate: date.value } : undefined;

  const create = useCreateMilestone(projectId);
  const update = useUpdateMilestone(projectId);
  const stillFocused = useStillFocused();

  function make(form: MilestoneForm) {
    const { name, description, targetDate } = form;
    // A description of nothing but spaces is left out, while any other is sent exactly as typed. A
    // null date becomes undefined, so it is left out too.
    const body = {
      name,
      description: description.trim() === '' ? undefined : description,
      target_date: targetDate ?? undefined,
    };
    // The last callback gets a milestone that has already been made and updates it by its id with
    // what differs from the form, so that path does not create a second one.
    return kept.send(
      () => create.mutateAsync(body),
      (made, isOpen) => {
        if (isOpen) sheet.onClose();
        if (isOpen && stillFocused()) onCreated?.(made);
        showToast('Milestone made', 'success');
      },
      (made) => update.mutateAsync({ id: made.id, changes: milestoneChanges(made, form) ?? {} }),
    );
  }

  function change(edited: MilestoneRecord, form: MilestoneForm) {
    const changes = milestoneChanges(edited, form);
    // With nothing changed, the sheet closes without a request or a toast.
    if (!changes || Object.keys(changes).length === 0) return sheet.onClose();
    // Travels with the update and compares a newer record, put into form fields, with what the
    // kept form knows. While `kept.theirs` is set, the save key stays disabled.
    const check = (now: MilestoneRecord) => kept.checkLatest(fieldsOf(now));
    return kept.send(
      () => update.mutateAsync({ id: edited.id, changes, check }),
      (_saved, isOpen) => {
        if (isOpen) sheet.onClose();
        showToast('Milestone saved', 'success');
      },
    );
  }

  const [save, saving] = useOnce((form: MilestoneForm) => (milestone ? change(milestone, form) : make(form)));

  return (
    <WritingSheet
      {...sheet}
      testID="milestone-sheet"
      title={milestone ? 'Edit milestone' : 'New milestone'}
      onShown={milestone ? undefined : () => nameBox.current?.focus()}
      action={
        <FormKey
          testID="milestone-save"
          label={milestone ? 'Save' : 'Make'}
          busy={saving}
          disabled={!form || kept.theirs !== undefined}
          onPress={() => form && save(form)}
        />
      }
    >
      <KeptNote kept={kept} />
      <TextBox
        ref={nameBox}
        testID="milestone-name"
        label="Name"
        placeholder="Mobile beta"
        hint={typedName !== '' && name === null ? MILESTONE_NAME_RULE : undefined}
        {...kept.box('name')}
      />
      <TextBox
        testID="milestone-description"
        label="What it is for"
        multiline
        placeholder="Everything the phone needs to be useful on its own."
        {...kept.box('description')}
      />
      <TextBox
        testID="milestone-date"
        label="Target date"
        placeholder="YYYY-MM-DD"
        hint={date.ok ? undefined : date.why}
        autoCorrect={false}
        keyboardType="numbers-and-punctuation"
        {...kept.box('date')}
      />
      <QuickDays day={typedDate.trim()} onPick={setDate} />
      {!milestone && <Caption>Issues join a milestone from their own page, or when they are made.</Caption>}
      <ErrorNotice error={create.error ?? update.error} />
    </WritingSheet>
  );
}

function QuickDays({ day, onPick }: { day: string; onPick: (day: string) => void }) {
  // The extra chip has an empty value, so it is selected when the trimmed date box is empty, and
  // pressing it clears the date. A typed date selects a quick chip only when it equals that chip's
  // value exactly.
  const days = [...quickDates(useToday()), { id: 'none', label: 'No date', value: '' }];
  return (
    <Wrap>
      {days.map(({ id, label, value }) => (
        <Chip key={id} testID={`day-${id}`} label={label} selected={value === day} onPress={() => onPick(value)} />
      ))}
    </Wrap>
  );
}
