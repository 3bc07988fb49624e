/*
 * Marks a rewind in the log and offers to undo it. The undo has a fixed order: ask if something
 * would be lost, undo, and only then clear the draft that the rewind had filled.
 */
import { useQueryClient } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { DRAFT_KEYS, draftOf, setDraft } from '@/common/drafts/drafts';
import { takenBackBy, useUndoRewind, wentOnSince } from '@/data/sessions/rewinds';
import { dotted } from '@/lib/dotted';
import { listOf, recordOf } from '@/lib/wire-data';
import { confirm } from '@/ui/components/feedback/confirm';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Key } from '@/ui/components/keys/key';
import { useOnce } from '@/ui/hooks/use-once';

import type { RowOf } from './conversation-row';
import { Divider } from './divider';
import { useRowActions } from './row-actions';

export function RewindLine({ row: { key, seq, text, canUndo, undone } }: { row: RowOf<'rewind'> }) {
  const { threadId, working } = useRowActions();
  const undoRewind = useUndoRewind(threadId);
  const client = useQueryClient();
  const [undo, undoing] = useOnce(async () => {
    const question = {
      title: 'Undo the rewind?',
      message: 'What was written since then goes, and cannot be brought back.',
      action: 'Undo',
    };
    // Checked at the press and not at render, so that it counts what has happened by then. A "no"
    // ends here with nothing changed.
    if (wentOnSince(client, threadId, seq) && !(await confirm(question))) return;
    // A failure throws here, which leaves the draft alone; the notice below the key shows the
    // error.
    await undoRewind.mutateAsync(seq);
    // The rewind had put the message into the box.
    const draftKey = DRAFT_KEYS.session(threadId);
    const message = takenBackBy(client, threadId, seq);
    const { text: written, attachments } = draftOf(draftKey);
    // A text that was edited since is the person's own work and stays, along with its attachments.
    if (written !== message.text) return;
    // Files are matched by id: if the message had a and b and the person added c, then c stays in
    // the draft.
    const files = listOf(message.attachments).map((file) => recordOf(file).id);
    setDraft(draftKey, { text: '', attachments: attachments.filter(({ id }) => !files.includes(id)) });
  });
  return (
    <Divider text={dotted(text, undone && 'Undone')} tone="muted">
      {canUndo && (
        <View style={styles.key}>
          <Key
            testID={`rewind-undo-${key}`}
            label="Undo"
            icon="reopen"
            kind="ghost"
            size="sm"
            busy={undoing}
            disabled={working}
            onPress={undo}
          />
        </View>
      )}
      <ErrorNotice error={undoRewind.error} />
    </Divider>
  );
}

const styles = StyleSheet.create({
  key: { alignItems: 'center' },
});
