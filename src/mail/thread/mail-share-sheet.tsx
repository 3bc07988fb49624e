import { ShareInChat } from '@/common/people/share-in-chat';
import { useShareMailThread } from '@/data/mail/changes';
import { subjectLine } from '@/mail/words/mail-words';
import type { Opened } from '@/ui/components/sheets/opened-anew';
import { openedAnew } from '@/ui/components/sheets/opened-anew';

import type { ThreadSheetProps } from './mail-issue-sheet';

export const MailShareSheet = openedAnew(Form);

function Form({ threadId, subject, ...sheet }: Opened<ThreadSheetProps>) {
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
      post={(channelId, note) => mutateAsync({ id: threadId, channelId, note })}
      error={error}
    />
  );
}
