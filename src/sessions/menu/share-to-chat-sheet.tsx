import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { ConversationChoices } from '@/common/people/conversation-choices';
import { useShareSessionTo } from '@/data/chat/changes';
import { go } from '@/shell/go';
import { toastError } from '@/ui/components/errors';
import { WritingSheet } from '@/ui/components/sheet';
import { TextBox } from '@/ui/components/text-box';
import { showToast } from '@/ui/components/toasts';
import { useAfterDismiss } from '@/ui/hooks/use-after-dismiss';
import { useOnce } from '@/ui/hooks/use-once';

export interface ShareToChatSheetProps {
  open: boolean;
  onClose: () => void;
  threadId: string;
  /** The session's; may be empty. */
  title: string;
}

/** Posts the session into a conversation, and then opens that. The note outlasts a closing. */
export function ShareToChatSheet({ open, onClose, threadId, title }: ShareToChatSheetProps) {
  const [note, setNote] = useState('');
  const sharing = useShareSessionTo();
  const { closeThen, onDismissed } = useAfterDismiss(onClose, open);

  const [share] = useOnce(async (channelId: string, name: string) => {
    // Far down the list the notice is out of sight.
    await sharing.mutateAsync({ channelId, threadId, note }, { onError: toastError });
    setNote((typed) => (typed === note ? '' : typed));
    showToast(`Shared in ${name}`, 'success');
    closeThen(() => go.to({ pathname: '/chat/[id]', params: { id: channelId } }));
  });

  return (
    <WritingSheet
      testID="share-to-chat"
      open={open}
      onClose={onClose}
      onDismissed={onDismissed}
      title="Share in a conversation"
      subtitle={title ? `${title}: people there open it read only` : 'People there open it read only'}
    >
      <TextBox
        testID="share-note"
        multiline
        placeholder="Add a note (optional)"
        value={note}
        onChangeText={setNote}
        style={styles.note}
      />
      <ConversationChoices
        action="Share in"
        testIDOf={(id) => `share-to-${id}`}
        failure={sharing.error}
        onPick={share}
      />
    </WritingSheet>
  );
}

const styles = StyleSheet.create({
  note: { minHeight: 72 },
});
