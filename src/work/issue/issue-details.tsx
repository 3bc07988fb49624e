import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { DRAFT_KEYS } from '@/common/drafts/drafts';
import { READ_ONLY_NOTE } from '@/data/issues/github-words';
import { cleanTitle, descriptionChange, fieldValues, TITLE_RULE, titleChange } from '@/data/issues/issue-edits';
import type { IssueChange, IssueRecord } from '@/data/issues/records';
import { trackerName, trackerReadOnlyNote } from '@/data/issues/tracker-words';
import { ErrorNotice } from '@/ui/components/errors';
import { Notice } from '@/ui/components/notice';
import { Press } from '@/ui/components/press';
import { Txt } from '@/ui/components/txt';
import { SPACE } from '@/ui/theme/tokens';
import { IssueFields } from '@/work/issues/issue-fields';
import { useIssueLookups } from '@/work/issues/use-issue-lookups';

import { IssueDescription } from './issue-description';
import { OpenedLine } from './opened-line';
import { TextEditSheet } from './text-edit-sheet';
import { useIssueEdits } from './use-issue-edits';

type TextField = 'title' | 'description';

const checkTitle = (text: string) => (cleanTitle(text) === null ? TITLE_RULE : undefined);

interface IssueDetailsProps {
  projectId: string;
  issue: IssueRecord;
  reread: () => Promise<IssueRecord | undefined>;
}

/** All of an issue that can be changed: its title, fields and description. */
export function IssueDetails({ projectId, issue, reread }: IssueDetailsProps) {
  const lookups = useIssueLookups(projectId);
  const { shown, send, error } = useIssueEdits(projectId, issue);
  const { title, description, read_only: readOnly, github } = shown;

  const [editing, setEditing] = useState<TextField | null>(null);
  const save = async (change: IssueChange | null, check: () => Promise<void>) => !change || send(change, check);

  const heading = (
    <Txt testID="issue-title" variant="heading" selectable={readOnly}>
      {title}
    </Txt>
  );

  return (
    <>
      <View style={styles.head}>
        {readOnly ? (
          heading
        ) : (
          <Press
            scale={1}
            accessibilityLabel={title}
            accessibilityHint="Edits the title"
            onPress={() => setEditing('title')}
          >
            {heading}
          </Press>
        )}
        <OpenedLine issue={issue} members={lookups.members} />
      </View>
      {readOnly && <CopyNotice tracker={issue.tracker} />}
      <ErrorNotice error={error} />
      <IssueFields {...lookups} values={fieldValues(shown)} readOnly={readOnly} onChange={send} />
      {readOnly && !!github?.labels.length && (
        <Txt variant="caption" tone="faint">
          {`On GitHub: ${github.labels.join(', ')}`}
        </Txt>
      )}
      <IssueDescription
        text={description}
        outside={readOnly || !!github || !!issue.tracker}
        onEdit={readOnly ? undefined : () => setEditing('description')}
      />
      {!readOnly && (
        <>
          <TextEditSheet
            title="Title"
            open={editing === 'title'}
            onClose={() => setEditing(null)}
            value={title}
            draftKey={DRAFT_KEYS.issueText(issue.id, 'title')}
            check={checkTitle}
            latest={async () => (await reread())?.title}
            onSave={(text, check) => save(titleChange(title, text), check)}
          />
          <TextEditSheet
            title="Description"
            open={editing === 'description'}
            onClose={() => setEditing(null)}
            value={description}
            draftKey={DRAFT_KEYS.issueText(issue.id, 'description')}
            multiline
            placeholder="What needs doing, and why. Markdown works."
            latest={async () => (await reread())?.description}
            onSave={(text, check) => save(descriptionChange(description, text), check)}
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
