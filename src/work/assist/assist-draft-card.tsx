/*
 * Draws one proposed issue as an editable card: title, fields and description come from the form,
 * the badge, reasons and file places from the draft. The card keeps no state of its own. Every
 * change goes up through `onChange` or `onPick`, and the new value comes back in the next `form`.
 * Between the form and the shared issue fields it translates names and empty values in both
 * directions. A card without a draft stays editable but loses all that only the proposal can tell.
 */
import { StyleSheet, View } from 'react-native';

import type { AssistDraft, AssistStartNote } from '@/data/assists/records';
import { changesTo } from '@/data/issues/issue-edits';
import type { IssueEdit } from '@/data/issues/records';
import { GROWS_WITH_TEXT } from '@/platform/typing';
import { Notice } from '@/ui/components/feedback/notice';
import { TextBox } from '@/ui/components/fields/text-box';
import { Chip } from '@/ui/components/keys/chip';
import { Badge } from '@/ui/components/marks/badge';
import { Surface } from '@/ui/components/pages/surface';
import { Line } from '@/ui/components/text/line';
import { Caption, Txt } from '@/ui/components/text/txt';
import { FONT, HIT, SPACE, TYPE } from '@/ui/theme/tokens';
import { IssueFields } from '@/work/issues/issue-fields';
import { useIssueLookups } from '@/work/issues/use-issue-lookups';

import type { AssistForm, DraftField } from './forms';
import { startsOf } from './forms';
import { codePlaceLine, TYPE_LABELS } from './words';

const FIELDS = ['priority', 'assignee', 'labels', 'milestone'] as const;

/**
 * What the card needs from the list around it. The place, not the key of the form, tells cards
 * apart, so the test ids are built from `index`.
 */
interface AssistDraftCardProps {
  index: number;
  form: AssistForm;
  /** The draft as the assistant proposed it. Missing when a newer proposal has dropped it. */
  draft: AssistDraft | undefined;
  /**
   * The people, labels and milestones to choose from are looked up for this project.
   */
  projectId: string;
  /** There are other forms beside it. */
  several: boolean;
  /**
   * Handed over whole, as it belongs to the proposal and not to one draft. `startsOf` picks out
   * what concerns this form, and each text becomes a warning.
   */
  starts?: readonly AssistStartNote[] | null;
  /** Why it was not created. */
  error?: string;
  /**
   * The type parameter ties the value to its field, so a list of label ids cannot be passed as a
   * title.
   */
  onChange: <Field extends DraftField>(field: Field, value: AssistForm[Field]) => void;
  onPick: (picked: boolean) => void;
}

/** An issue that is not filed yet, and can be edited. */
export function AssistDraftCard({
  index,
  form,
  draft,
  projectId,
  several,
  starts,
  error,
  onChange,
  onPick,
}: AssistDraftCardProps) {
  const lookups = useIssueLookups(projectId);
  const { priority, labelIds, assigneeId, milestoneId, picked, stale } = form;
  // When no label is found there is no badge, and the row at the top disappears too unless the
  // chip needs it.
  const type = TYPE_LABELS.get(draft?.type ?? '');
  // A single form has the chip only while it is left out. Without the chip it could never be created then.
  const pickable = !stale && (several || !picked);

  // What title and description have in common. Both are multiline, so a long title wraps, and its
  // `submitBehavior` makes the return key leave the box instead of adding a line.
  const box = (field: 'title' | 'description') => ({
    multiline: true,
    value: form[field],
    onChangeText: (text: string) => onChange(field, text),
  });

  // Takes an edit in the naming of the issue API and reports each changed field under its form
  // name. One edit may lead to several `onChange` calls, so the receiver must not let a later one
  // undo an earlier one.
  function changeField(edit: IssueEdit) {
    // The present labels are passed in because the result holds the whole new list, which replaces
    // the old one in the form.
    const change = changesTo(labelIds, edit);
    if (change.priority) onChange('priority', change.priority);
    // An empty list is truthy, so removing the last label is reported like any other change.
    if (change.label_ids) onChange('labelIds', change.label_ids);
    // Undefined means that the field was not touched, and null that it was cleared. A plain truth
    // test would swallow the clearing. The form stores "nobody" as an empty string, which becomes
    // undefined again when the values go to `IssueFields`; the milestone works the same way.
    if (change.assignee_id !== undefined) onChange('assigneeId', change.assignee_id ?? '');
    if (change.milestone_id !== undefined) onChange('milestoneId', change.milestone_id ?? '');
  }

  // A card that is not picked is faded but can still be edited. A stale one has no chip, so it
  // cannot be picked from here, and says why it stays.
  return (
    <Surface testID={`assist-draft-${index}`} style={[styles.card, !picked && styles.leftOut]}>
      {(!!type || pickable) && (
        <View style={styles.head}>
          <View>{!!type && <Badge label={type} tone="accent" />}</View>
          {pickable && (
            <Chip
              testID={`assist-pick-${index}`}
              label={picked ? 'Will be created' : 'Left out'}
              icon={picked ? 'check' : 'minus'}
              selected={picked}
              onPress={() => onPick(!picked)}
            />
          )}
        </View>
      )}
      {stale && (
        <Txt variant="caption" tone="muted">
          {"The newer proposal left this draft out. It stays here for you to copy from and won't be created."}
        </Txt>
      )}
      <TextBox
        {...box('title')}
        accessibilityLabel="Title"
        submitBehavior="blurAndSubmit"
        style={[GROWS_WITH_TEXT, styles.title]}
      />
      <IssueFields
        {...lookups}
        fields={FIELDS}
        values={{
          state: 'todo',
          priority,
          labelIds,
          assigneeId: assigneeId || undefined,
          milestoneId: milestoneId || undefined,
        }}
        onChange={changeField}
      />
      <TextBox
        {...box('description')}
        accessibilityLabel="Description"
        mono
        style={[GROWS_WITH_TEXT, styles.description]}
      />
      {draft && <Reasons draft={draft} />}
      {startsOf(form, starts).map((text, at) => (
        <Notice key={at} tone="warning" message={`${text} once created.`} />
      ))}
      {!!draft?.unresolved.length && <Caption>Left out: {draft.unresolved.join(' ')}</Caption>}
      <Line variant="small" tone="danger" accessibilityRole="alert" accessibilityLiveRegion="polite" text={error} />
    </Surface>
  );
}

/** The assistant's reasons for its draft. */
const Reasons = ({ draft: { why, related_issues: related, files } }: { draft: AssistDraft }) => (
  <>
    {Object.entries(why ?? {}).map(([field, reason]) => (
      <Txt key={field} variant="caption" tone="muted">
        <Txt variant="caption" tone="accent">
          {field}
        </Txt>{' '}
        {reason}
      </Txt>
    ))}
    {related.length > 0 && (
      <Txt variant="caption" tone="muted">
        Related: {related.map(({ ref, title }) => `${ref} ${title}`).join(' · ')}
      </Txt>
    )}
    {files?.map((place, at) => (
      <Txt key={at} variant="monoSmall" tone="muted">
        {codePlaceLine(place)}
      </Txt>
    ))}
  </>
);

/**
 * The large minimum height of the description gives room to write before the box has to grow with
 * its text.
 */
const styles = StyleSheet.create({
  card: { gap: SPACE.sm, padding: SPACE.md },
  leftOut: { opacity: 0.6 },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: SPACE.sm },
  title: { minHeight: HIT, fontFamily: FONT.semibold, fontSize: TYPE.title },
  description: { minHeight: 160, fontSize: TYPE.small },
});
