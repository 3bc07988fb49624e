// Why the list of the mail tab is empty.
import type { MailFilter } from '@/data/mail/records';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { Key } from '@/ui/components/keys/key';
import { openHubPage } from '@/ui/richtext/open-address';

/** Opens the hub's web page, the only place where mailboxes are added and changed. */
export const openWeb = () => openHubPage('mail/mailboxes');

export const NoMailbox = ({ canConnect }: { canConnect: boolean }) => (
  <EmptyState
    icon="mail"
    title="Connect a mailbox"
    body={
      canConnect
        ? 'Add one on the web or the desktop app (a server and an app password, easier with a keyboard). Its mail shows here at once.'
        : 'Your company has not let you add mailboxes yet. Shared mailboxes you are added to show here.'
    }
    action={<Key testID="mail-connect" label="Open Mail on the web" icon="external" kind="primary" onPress={openWeb} />}
  />
);

export const NoThreads = ({ filter: { q, unread } }: { filter: MailFilter }) =>
  q ? (
    <EmptyState icon="search" title="Nothing found" body={`No conversation matches “${q}”.`} />
  ) : (
    <EmptyState icon="inbox" title={unread ? 'Nothing unread' : 'Nothing here'} />
  );

export const NoDrafts = () => (
  <EmptyState icon="edit" title="No drafts" body="What you start writing is kept here until it is sent." />
);
