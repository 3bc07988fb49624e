import { ShareInChat } from '@/common/people/share-in-chat';
import { useShareSessionTo } from '@/data/chat/changes';
import type { SheetProps } from '@/ui/components/sheet';
import { useOpening } from '@/ui/hooks/use-opening';

export interface ShareToChatSheetProps {
  open: boolean;
  onClose: () => void;
  threadId: string;
  /** The title of the session; may be empty. */
  title: string;
}

/** Posts the session into a conversation. */
export function ShareToChatSheet(props: ShareToChatSheetProps) {
  const { opening, onDismissed } = useOpening(props.open);
  return opening > 0 && <Opening key={opening} {...props} onDismissed={onDismissed} />;
}

function Opening({ threadId, title, ...sheet }: ShareToChatSheetProps & Pick<SheetProps, 'onDismissed'>) {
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
      post={(channelId, note, then) => mutateAsync({ channelId, threadId, note }, then)}
      error={error}
    />
  );
}
