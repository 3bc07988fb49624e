// What is done with a whole conversation, from its row or from its screen.
import { useMailAction } from '@/data/mail/changes';
import type { MailAction } from '@/data/mail/records';
import type { ThreadAction } from '@/data/mail/thread-lists';
import { toastError } from '@/ui/components/feedback/errors';
import { showToast } from '@/ui/components/feedback/toasts';
import type { IconName } from '@/ui/components/marks/icon-paths';

export const ACTION_LOOKS: Record<MailAction, { label: string; icon: IconName }> = {
  archive: { label: 'Archive', icon: 'archive' },
  trash: { label: 'Move to the trash', icon: 'trash' },
  delete: { label: 'Delete for ever', icon: 'trash' },
  spam: { label: 'Spam', icon: 'ban' },
  inbox: { label: 'Back to the inbox', icon: 'inbox' },
  read: { label: 'Mark read', icon: 'mail' },
  unread: { label: 'Mark unread', icon: 'mail' },
  star: { label: 'Star', icon: 'star' },
  unstar: { label: 'Remove the star', icon: 'star' },
  move: { label: 'Move to…', icon: 'folder' },
};

/** The actions that offer an undo, with the words of their toasts. */
const UNDO_OF: Partial<Record<MailAction, string>> = {
  archive: 'Archived',
  trash: 'Moved to the trash',
  spam: 'Marked as spam',
};

/** A folder that people made, or the role of one that every mailbox has. */
export interface MailHome {
  folder?: string;
  view?: string;
}

function backTo({ folder, view }: MailHome): Omit<ThreadAction, 'id'> {
  if (folder) return { action: 'move', folder };
  return { action: view === 'archive' || view === 'trash' || view === 'spam' ? view : 'inbox' };
}

/**
 * The actions on a conversation that lies in `home`. What follows one waits for its promise, as the screen may have gone
 * by then.
 */
export function useThreadActions() {
  const { mutateAsync } = useMailAction();
  return (done: ThreadAction, home: MailHome = {}) => {
    const undo = () => mutateAsync({ id: done.id, ...backTo(home) }).catch(toastError);
    mutateAsync(done).then(() => {
      const words = UNDO_OF[done.action];
      if (words) showToast(words, 'info', { label: 'Undo', onPress: undo });
    }, toastError);
  };
}
