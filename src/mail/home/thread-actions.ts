// What is done with a whole conversation, from its row or from its screen.
import { useMailAction } from '@/data/mail/changes';
import type { MailAction } from '@/data/mail/records';
import { toastError } from '@/ui/components/errors';
import type { IconName } from '@/ui/components/icon-paths';
import { showToast } from '@/ui/components/toasts';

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

const UNDO_OF: Partial<Record<MailAction, { done: string; undo: MailAction }>> = {
  archive: { done: 'Archived', undo: 'inbox' },
  trash: { done: 'Moved to the trash', undo: 'inbox' },
  spam: { done: 'Marked as spam', undo: 'inbox' },
};

/** The actions on a conversation. What follows one waits for its promise, as the screen may have gone by then. */
export function useThreadActions() {
  const { mutateAsync } = useMailAction();
  return (id: string, action: MailAction, folder?: string) => {
    mutateAsync({ id, action, folder }).catch(toastError);
    const { done, undo } = UNDO_OF[action] ?? {};
    if (!done || !undo) return;
    showToast(done, 'info', { label: 'Undo', onPress: () => mutateAsync({ id, action: undo }).catch(toastError) });
  };
}
