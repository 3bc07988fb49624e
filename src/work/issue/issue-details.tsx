/*
 * Draws an issue's title, fields and description, and lets them be edited unless the issue is
 * read-only. Two records are in play: `shown`, from `useIssueEdits`, is what the page draws, while
 * `issue`, as passed in, fills the editors. A saved text is first turned into a change and then
 * goes through `send`, as the fields' changes do, and `error` from the same hook is drawn above
 * the fields.
 */
import { StyleSheet, View } from 'react-native';

import { DRAFT_KEYS } from '@/common/drafts/drafts';
import { READ_ONLY_NOTE } from '@/data/issues/github-words';
import { cleanTitle, descriptionChange, fieldValues, TITLE_RULE, titleChange } from '@/data/issues/issue-edits';
import type { IssueChange, IssueRecord } from '@/data/issues/records';
import { trackerName, trackerReadOnlyNote } from '@/data/issues/tracker-words';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Notice } from '@/ui/components/feedback/notice';
import { Press } from '@/ui/components/keys/press';
import { Caption, Txt } from '@/ui/components/text/txt';
import { useSheets } from '@/ui/hooks/use-sheets';
import { SPACE } from '@/ui/theme/tokens';
import { IssueFields } from '@/work/issues/issue-fields';
import { useIssueLookups } from '@/work/issues/use-issue-lookups';

import { IssueDescription } from './issue-description';
import { OpenedLine } from './opened-line';
import { TextEditSheet } from './text-edit-sheet';
import { useIssueEdits } from './use-issue-edits';

/**
 * Each name is at once a sheet's key, a property of `IssueRecord` and a part of the draft key, so
 * a new one must fit all three.
 */
type TextField = 'title' | 'description';

/**
 * Undefined means that the title passes; otherwise the rule itself is the message.
 */
const checkTitle = (text: string) => (cleanTitle(text) === null ? TITLE_RULE : undefined);

/** All of an issue that can be changed: its title, fields and description. */
export function IssueDetails({ projectId, issue }: { projectId: string; issue: IssueRecord }) {
  const lookups = useIssueLookups(projectId);
  const { shown, send, error } = useIssueEdits(projectId, issue);
  const { title, description, read_only: readOnly, github } = shown;

  const [sheet, edit] = useSheets<TextField>();
  // Say `issue` has the title "A" and `shown` has "B", still being sent. Saving "C" is a change
  // from "A" and goes out. Saving "A" is no change from `issue`, but it is one from `shown`, so
  // the way back is sent too.
  async function save(changeOf: (from: IssueRecord) => IssueChange | null, check: (now: IssueRecord) => void) {
    // The shown text may be on its way still: it can fail, and what the hub has can be wanted back.
    const change = changeOf(issue) ?? changeOf(shown);
    // When the text changes neither record, this resolves to null and nothing is sent.
    return change && send(change, check);
  }
  const editor = (field: TextField) => ({
    ...sheet(field),
    value: issue[field],
    draftKey: DRAFT_KEYS.issueText(issue.id, field),
    field,
  });

  // The title can be selected only when it is read-only; otherwise it lies inside a `Press` that
  // opens the editor.
  const heading = (
    <Txt testID="issue-title" variant="heading" selectable={readOnly}>
      {title}
    </Txt>
  );

  // Read-only takes away the press on the title, the description's `onEdit` and both sheets, so a
  // sheet that is open when the issue turns read-only is unmounted. The `!!` before the label
  // count keeps a bare 0 out of the tree, which React Native cannot draw outside a text.
  return (
    <>
      <View style={styles.head}>
        {readOnly ? (
          heading
        ) : (
          <Press scale={1} accessibilityLabel={title} accessibilityHint="Edits the title" onPress={() => edit('title')}>
            {heading}
          </Press>
        )}
        <OpenedLine issue={issue} members={lookups.members} />
      </View>
      {readOnly && <CopyNotice tracker={issue.tracker} />}
      <ErrorNotice error={error} />
      <IssueFields {...lookups} values={fieldValues(shown)} readOnly={readOnly} onChange={send} />
      {readOnly && !!github?.labels.length && <Caption>{`On GitHub: ${github.labels.join(', ')}`}</Caption>}
      <IssueDescription
        text={description}
        outside={readOnly || !!github || !!issue.tracker}
        onEdit={readOnly ? undefined : () => edit('description')}
      />
      {!readOnly && (
        <>
          <TextEditSheet
            title="Title"
            {...editor('title')}
            check={checkTitle}
            onSave={(text, check) => save((from) => titleChange(from.title, text), check)}
          />
          <TextEditSheet
            title="Description"
            {...editor('description')}
            multiline
            placeholder="What needs doing, and why. Markdown works."
            onSave={(text, check) => save((from) => descriptionChange(from.description, text), check)}
          />
        </>
      )}
    </>
  );
}

/** Where a read-only issue is changed. */
const CopyNotice = ({ tracker }: Pick<IssueRecord, 'tracker'>) =>
  tracker ? (
    <Notice tone="info" title={`From ${trackerName(tracker.kind)}`} message={trackerReadOnlyNote(tracker.kind)} />
  ) : (
    <Notice tone="info" title="From GitHub" message={READ_ONLY_NOTE} />
  );

const styles = StyleSheet.create({
  head: { gap: SPACE.xs },
});
