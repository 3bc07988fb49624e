import { StyleSheet } from 'react-native';

import { useKeptForm } from '@/common/drafts/kept-form';
import { KeptNote } from '@/common/drafts/kept-note';
import { ConversationChoices } from '@/common/people/conversation-choices';
import { useShareSessionTo } from '@/data/chat/changes';
import { go } from '@/shell/go';
import { toastError } from '@/ui/components/errors';
import type { SheetProps } from '@/ui/components/sheet';
import { WritingSheet } from '@/ui/components/sheet';
import { TextBox } from '@/ui/components/text-box';
import { showToast } from '@/ui/components/toasts';
import { useStillFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';
import { useOpening } from '@/ui/hooks/use-opening';

export interface ShareToChatSheetProps {
  open: boolean;
  onClose: () => void;
  threadId: string;
  /** The session's; may be empty. */
  title: string;
}

/** Posts the session into a conversation, and then opens that. */
export function ShareToChatSheet(props: ShareToChatSheetProps) {
  const { opening, onDismissed } = useOpening(props.open);
  return opening > 0 && <Opening key={opening} {...props} onDismissed={onDismissed} />;
}

function Opening({
  open,
  onClose,
  onDismissed,
  threadId,
  title,
}: ShareToChatSheetProps & Pick<SheetProps, 'onDismissed'>) {
  const kept = useKeptForm(`share:${threadId}`, { note: '' });
  const { note } = kept.form;
  const sharing = useShareSessionTo();
  const stillFocused = useStillFocused();
  const [share] = useOnce(async (channelId: string, name: string) => {
    await kept.send(() =>
      sharing.mutateAsync(
        { channelId, threadId, note },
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
    showToast(`Shared in ${name}`, 'success');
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
      <KeptNote kept={kept} />
      <TextBox
        testID="share-note"
        multiline
        placeholder="Add a note (optional)"
        value={note}
        onChangeText={(typed) => kept.change({ note: typed })}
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
