import { StyleSheet } from 'react-native';

import { useKeptForm } from '@/common/drafts/kept-form';
import { KeptNote } from '@/common/drafts/kept-note';
import { ConversationChoices } from '@/common/people/conversation-choices';
import { useShareMailThread } from '@/data/mail/changes';
import { subjectLine } from '@/mail/words/mail-words';
import { go } from '@/shell/go';
import { toastError } from '@/ui/components/errors';
import type { SheetProps } from '@/ui/components/sheet';
import { WritingSheet } from '@/ui/components/sheet';
import { TextBox } from '@/ui/components/text-box';
import { showToast } from '@/ui/components/toasts';
import { useStillFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';
import { useOpening } from '@/ui/hooks/use-opening';

import type { ThreadSheetProps } from './mail-issue-sheet';

/** Posts a conversation of mails into a chat. */
export function MailShareSheet(props: ThreadSheetProps) {
  const { opening, onDismissed } = useOpening(props.open);
  return opening > 0 && <Opening key={opening} {...props} onDismissed={onDismissed} />;
}

function Opening({
  open,
  onClose,
  onDismissed,
  threadId,
  subject,
}: ThreadSheetProps & Pick<SheetProps, 'onDismissed'>) {
  const kept = useKeptForm(`mail-share:${threadId}`, { note: '' });
  const { note } = kept.form;
  const sharing = useShareMailThread();
  const stillFocused = useStillFocused();
  const [share] = useOnce(async (channelId: string, name: string) => {
    await kept.send(() =>
      sharing.mutateAsync(
        { id: threadId, channelId, note },
        {
          onSuccess() {
            onClose();
            if (stillFocused()) go.to({ pathname: '/chat/[id]', params: { id: channelId } });
          },
          // Far down the list the notice is out of sight.
          onError: toastError,
        },
      ),
    );
    showToast(`Mentioned in ${name}`, 'success');
  });

  return (
    <WritingSheet
      testID="mail-share"
      open={open}
      onClose={onClose}
      onDismissed={onDismissed}
      title="Mention in chat"
      subtitle={subjectLine(subject)}
    >
      <KeptNote kept={kept} />
      <TextBox
        testID="mail-share-note"
        placeholder="Add a note (optional)"
        multiline
        value={note}
        onChangeText={(typed) => kept.change({ note: typed })}
        style={styles.note}
      />
      <ConversationChoices
        action="Mention in"
        testIDOf={(id) => `mail-share-to-${id}`}
        failure={sharing.error}
        onPick={share}
      />
    </WritingSheet>
  );
}

const styles = StyleSheet.create({
  note: { minHeight: 72 },
});
