import type { Mailbox } from './records';

export const unreadMail = (mailboxes: Pick<Mailbox, 'unread'>[]) =>
  mailboxes.reduce((total, { unread }) => total + unread, 0);

type Named = Pick<Mailbox, 'label' | 'address'>;

export const mailboxName = ({ label, address }: Named) => label.trim() || address;

/** The label, or the address up to its at sign. */
export const mailboxShortName = ({ label, address }: Named) => label.trim() || address.split('@')[0] || address;

/** The mailbox's first folder with that role. */
export const folderOf = ({ folders }: Pick<Mailbox, 'folders'>, role: string) =>
  folders.find((folder) => folder.role === role);
