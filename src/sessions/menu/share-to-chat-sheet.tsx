/*
 * Fills the general sheet for sharing in a conversation with what is particular to a session: its
 * words, the key of its note and the mutation that posts it.
 */
import { ShareInChat } from '@/common/people/share-in-chat';
import { useShareSessionTo } from '@/data/chat/changes';
import type { Opened } from '@/ui/components/sheets/opened-anew';
import { openedAnew } from '@/ui/components/sheets/opened-anew';

interface ShareToChatSheetProps {
  open: boolean;
  onClose: () => void;
  threadId: string;
  /** The title of the session; may be empty. */
  title: string;
}

/**
 * `Form` can be used above its declaration because function declarations are hoisted; a const
 * arrow here would throw on load.
 */
export const ShareToChatSheet = openedAnew(Form);

/**
 * What is left in `sheet` after the thread and title are taken out goes on to the sheet unchanged.
 */
function Form({ threadId, title, ...sheet }: Opened<ShareToChatSheetProps>) {
  const { mutateAsync, error } = useShareSessionTo();
  return (
    <ShareInChat
      {...sheet}
      testID="share"
      title="Share in a conversation"
      subtitle={title ? `${title}: people there open it read only` : 'People there open it read only'}
      noteKey={`share:${threadId}`}
      action="Share in"
      done="Shared in"
      post={(channelId, note) => mutateAsync({ channelId, threadId, note })}
      error={error}
    />
  );
}
