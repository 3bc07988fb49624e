import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { ConversationChoices } from '@/common/people/conversation-choices';
import { useShareMailThread } from '@/data/mail/changes';
import { subjectLine } from '@/mail/words/mail-words';
import { go } from '@/shell/go';
import { WritingSheet } from '@/ui/components/sheet';
import { TextBox } from '@/ui/components/text-box';
import { showToast } from '@/ui/components/toasts';
import { useAfterDismiss } from '@/ui/hooks/use-after-dismiss';
import { useOnce } from '@/ui/hooks/use-once';

import type { ThreadSheetProps } from './mail-issue-sheet';

/** Posts a conversation of mails into a chat. */
export function MailShareSheet({ open, onClose, threadId, subject }: ThreadSheetProps) {
  const [note, setNote] = useState('');
  const { closeThen, onDismissed } = useAfterDismiss(onClose, open);
  const sharing = useShareMailThread();
  const [share] = useOnce(async (channelId: string, name: string) => {
    await sharing.mutateAsync({ id: threadId, channelId, note });
    setNote('');
    closeThen(() => go.to({ pathname: '/chat/[id]', params: { id: channelId } }));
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
      <TextBox
        testID="mail-share-note"
        placeholder="Add a note (optional)"
        multiline
        value={note}
        onChangeText={setNote}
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
