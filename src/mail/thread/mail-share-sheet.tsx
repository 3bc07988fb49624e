import { ShareInChat } from '@/common/people/share-in-chat';
import { useShareMailThread } from '@/data/mail/changes';
import { subjectLine } from '@/mail/words/mail-words';
import type { SheetProps } from '@/ui/components/sheet';
import { useOpening } from '@/ui/hooks/use-opening';

import type { ThreadSheetProps } from './mail-issue-sheet';

/** Posts a conversation of mails into a chat. */
export function MailShareSheet(props: ThreadSheetProps) {
  const { opening, onDismissed } = useOpening(props.open);
  return opening > 0 && <Opening key={opening} {...props} onDismissed={onDismissed} />;
}

function Opening({ threadId, subject, ...sheet }: ThreadSheetProps & Pick<SheetProps, 'onDismissed'>) {
  const { mutateAsync, error } = useShareMailThread();
  return (
    <ShareInChat
      {...sheet}
      testID="mail-share"
      title="Mention in chat"
      subtitle={subjectLine(subject)}
      noteKey={`mail-share:${threadId}`}
      action="Mention in"
      done="Mentioned in"
      post={(channelId, note, then) => mutateAsync({ id: threadId, channelId, note }, then)}
      error={error}
    />
  );
}
