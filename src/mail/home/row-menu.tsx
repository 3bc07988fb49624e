import type { MailAction, MailThread } from '@/data/mail/records';
import { subjectLine } from '@/mail/words/mail-words';
import { ActionMenu } from '@/ui/components/sheets/action-menu';
import { useKept } from '@/ui/hooks/use-kept';

import type { MailHome } from './thread-actions';
import { ACTION_LOOKS, useThreadActions } from './thread-actions';

interface RowMenuProps {
  /** Its row was held. The menu is open while there is one. */
  thread: MailThread | undefined;
  home: MailHome;
  onClose: () => void;
}

export function RowMenu({ thread: held, home, onClose }: RowMenuProps) {
  const { value: thread, open } = useKept(held);
  const act = useThreadActions();
  if (!thread) return null;

  const item = (id: MailAction, action = id) => ({
    id,
    ...ACTION_LOOKS[action],
    onPress: () => act({ id: thread.id, action }, home),
  });
  return (
    <ActionMenu
      testID="mail-row-menu"
      open={open}
      onClose={onClose}
      title={subjectLine(thread.subject)}
      subtitle={thread.participants.join(', ')}
      actions={[
        item('archive'),
        item(home.view === 'trash' ? 'inbox' : 'trash'),
        item('read', thread.unread ? 'read' : 'unread'),
        item('star', thread.starred ? 'unstar' : 'star'),
        { ...item('spam'), danger: true },
      ]}
    />
  );
}
