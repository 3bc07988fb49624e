/*
 * Works out from the folders of its messages where a conversation lies and what can be done with
 * it. Both functions compare `folder_id` with the folders of the mailbox, and both give an answer
 * while the mailbox is still undefined.
 */
import { folderOf } from '@/data/mail/mailboxes';
import type { MailAction, Mailbox, MailFolder, MailMessage } from '@/data/mail/records';
import type { MailHome } from '@/mail/home/thread-actions';
import { ACTION_LOOKS } from '@/mail/home/thread-actions';
import type { IconName } from '@/ui/components/marks/icon-paths';

export interface ThreadMenuItem {
  id: MailAction | 'issue' | 'issue-ai' | 'share';
  label: string;
  icon: IconName;
  danger?: boolean;
  /** The folders to which "move" can take it. */
  folders?: MailFolder[];
}

/** Where a conversation lies. What people of the mailbox have answered stays among what was sent. */
export function homeOf(messages: Pick<MailMessage, 'folder_id'>[], mailbox?: Pick<Mailbox, 'folders'>): MailHome {
  // The order of the mailbox's folders decides, not that of the messages: with folders inbox and
  // trash, mails in trash and inbox give the view "inbox".
  const lies = ({ id, role }: MailFolder) => role !== 'sent' && messages.some(({ folder_id }) => folder_id === id);
  const { id, role } = mailbox?.folders.find(lies) ?? {};
  // An empty role marks a folder that only its id can name. When no folder fits, the view is
  // undefined.
  return role === '' ? { folder: id } : { view: role };
}

export function threadMenu(
  messages: Pick<MailMessage, 'folder_id' | 'starred'>[],
  { folders }: Pick<Mailbox, 'folders'> = { folders: [] },
): ThreadMenuItem[] {
  const liesIn = (role: string) => (message: (typeof messages)[number]) =>
    message.folder_id === folderOf({ folders }, role)?.id;
  // `every` is true for an empty list, so without the check of the length a conversation that has
  // no messages yet would be offered "delete".
  const inTrash = messages.length > 0 && messages.every(liesIn('trash'));
  // "move" is offered from two targets on, so a mailbox with just an inbox does not have it.
  const targets = folders.filter(({ role }) => role === '' || role === 'inbox');
  const item = (id: MailAction) => ({ id, ...ACTION_LOOKS[id] });
  return [
    item('archive'),
    inTrash ? { ...item('delete'), danger: true } : item('trash'),
    item(inTrash || messages.some(liesIn('spam')) ? 'inbox' : 'spam'),
    item('unread'),
    item(messages.some(({ starred }) => starred) ? 'unstar' : 'star'),
    ...(targets.length > 1 ? [{ ...item('move'), folders: targets }] : []),
    { id: 'issue', label: 'Make an issue', icon: 'issues' },
    { id: 'issue-ai', label: 'Make an issue with AI', icon: 'sparkle' },
    { id: 'share', label: 'Mention in chat', icon: 'chat' },
  ];
}
