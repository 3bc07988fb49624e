// Where the mail tab can look: across all mailboxes, at the drafts, into one mailbox or one of its folders.
import { mailboxName, unreadMail } from '@/data/mail/mailboxes';
import type { Mailbox, MailFilter } from '@/data/mail/records';
import type { IconName } from '@/ui/components/marks/icon-paths';

const VIEWS = [
  { view: 'inbox', label: 'Inbox', icon: 'inbox' },
  { view: 'starred', label: 'Starred', icon: 'star' },
  { view: 'sent', label: 'Sent', icon: 'send' },
  { view: 'archive', label: 'Archive', icon: 'archive' },
  { view: 'spam', label: 'Spam', icon: 'ban' },
  { view: 'trash', label: 'Trash', icon: 'trash' },
] as const;

const STATE_WORDS: Partial<Record<Mailbox['state'], string>> = {
  new: 'Starting',
  syncing: 'Importing',
  failing: 'Cannot sync',
  paused: 'Paused',
};

export type MailPlace =
  | { kind: 'view'; view: MailFilter['view'] }
  | { kind: 'drafts' }
  | { kind: 'box'; mailbox: string }
  | { kind: 'folder'; mailbox: string; folder: string };

export const ALL_INBOXES: MailPlace = { kind: 'view', view: 'inbox' };

/**
 * The place that was chosen, or all inboxes when it is gone: the tab stays open while the company changes or a mailbox
 * is taken away.
 */
export function placeAmong(place: MailPlace, mailboxes: Mailbox[]): MailPlace {
  if (!('mailbox' in place)) return place;
  const box = mailboxes.find(({ id }) => id === place.mailbox);
  const there = place.kind === 'folder' ? box?.folders.some(({ id }) => id === place.folder) : box;
  return there ? place : ALL_INBOXES;
}

export function placeKey(place: MailPlace): string {
  switch (place.kind) {
    case 'view':
      return `view:${place.view}`;
    case 'drafts':
      return 'drafts';
    case 'box':
      return `box:${place.mailbox}`;
    case 'folder':
      return `folder:${place.mailbox}:${place.folder}`;
  }
}

export interface PlaceRow {
  key: string;
  place: MailPlace;
  label: string;
  icon: IconName;
  count?: number;
  /** What is wrong with a mailbox. */
  note?: string;
  indent?: boolean;
}

export function mailPlaces(mailboxes: Mailbox[], drafts: number): PlaceRow[] {
  const row = (place: MailPlace, rest: Omit<PlaceRow, 'key' | 'place'>) => ({ key: placeKey(place), place, ...rest });
  const inboxes = { label: mailboxes.length > 1 ? 'All inboxes' : 'Inbox', count: unreadMail(mailboxes) };
  return [
    ...VIEWS.map(({ view, ...look }) => row({ kind: 'view', view }, { ...look, ...(view === 'inbox' && inboxes) })),
    row({ kind: 'drafts' }, { label: 'Drafts', icon: 'edit', count: drafts }),
    ...mailboxes.flatMap((box) => [
      row(
        { kind: 'box', mailbox: box.id },
        { label: mailboxName(box), icon: mailboxIcon(box), count: box.unread, note: STATE_WORDS[box.state] },
      ),
      ...box.folders
        .filter(({ role }) => role === '')
        .map(({ id, name, unread }) =>
          row(
            { kind: 'folder', mailbox: box.id, folder: id },
            { label: name, icon: 'folder', count: unread, indent: true },
          ),
        ),
    ]),
  ];
}

export const mailboxIcon = ({ shared }: Mailbox): IconName => (shared ? 'users' : 'mail');

/** The question to the hub for this place and search. */
export function askOf(place: MailPlace, search: string, unreadOnly: boolean): MailFilter {
  const narrowed = { q: search.trim() || undefined, unread: unreadOnly || undefined };
  if (place.kind === 'folder') return { view: 'all', mailbox: place.mailbox, folder: place.folder, ...narrowed };
  if (place.kind === 'box') return { view: 'inbox', mailbox: place.mailbox, ...narrowed };
  return { view: place.kind === 'view' ? place.view : 'inbox', ...narrowed };
}

export function placeTitle(place: MailPlace, mailboxes: Mailbox[]): string {
  if (place.kind === 'view') return VIEWS.find(({ view }) => view === place.view)?.label ?? 'Mail';
  if (place.kind === 'drafts') return 'Drafts';
  const box = mailboxes.find(({ id }) => id === place.mailbox);
  if (place.kind === 'box') return box ? mailboxName(box) : 'Mailbox';
  return box?.folders.find(({ id }) => id === place.folder)?.name ?? 'Folder';
}

/** The mailbox from which a new message is sent: that of the place, if it can send. */
export function composeMailbox(place: MailPlace, mailboxes: Mailbox[]): Mailbox | undefined {
  const sending = mailboxes.filter(({ can_send }) => can_send);
  return sending.find(({ id }) => 'mailbox' in place && id === place.mailbox) ?? sending[0];
}
