import type { Mailbox } from '@/data/mail/records';

import type { MailPlace } from './mail-places';
import { ALL_INBOXES, askOf, composeMailbox, mailPlaces, placeAmong, placeTitle } from './mail-places';

const box = (id: string, fields: Partial<Mailbox> = {}): Mailbox => ({
  id,
  label: id,
  address: `${id}@x.dev`,
  unread: 2,
  shared: false,
  state: 'ready',
  can_send: true,
  folders: [
    { id: 'in', name: 'INBOX', role: 'inbox', unread: 2 },
    { id: 'f', name: 'Travel', role: '', unread: 1 },
  ],
  ...fields,
});
const boxes = [box('a', { can_send: false, state: 'failing' }), box('b'), box('c', { folders: [] })];

test('the places list each mailbox with the folders that people made', () => {
  const rows = mailPlaces(boxes, 4).flatMap(({ label, count, note = '' }) =>
    count ? `${label} ${count} ${note}`.trim() : [],
  );
  expect(rows).toEqual(['All inboxes 6', 'Drafts 4', 'a 2 Cannot sync', 'Travel 1', 'b 2', 'Travel 1', 'c 2']);
  expect(mailPlaces([box('a')], 0)[0]?.label).toBe('Inbox');
});

test.each<[MailPlace, string, object, string]>([
  [ALL_INBOXES, 'Inbox', { view: 'inbox' }, 'b'],
  [{ kind: 'box', mailbox: 'c' }, 'c', { view: 'inbox', mailbox: 'c' }, 'c'],
  [{ kind: 'folder', mailbox: 'a', folder: 'f' }, 'Travel', { view: 'all', mailbox: 'a', folder: 'f' }, 'b'],
  [{ kind: 'box', mailbox: 'gone' }, 'Mailbox', { view: 'inbox', mailbox: 'gone' }, 'b'],
])('%j is called %j, asks for %j and writes from %j', (place, title, filter, from) => {
  expect([placeTitle(place, boxes), askOf(place, ' ', false), composeMailbox(place, boxes)?.id]).toEqual([
    title,
    filter,
    from,
  ]);
});

test.each<[MailPlace, boolean]>([
  [{ kind: 'drafts' }, true],
  [{ kind: 'box', mailbox: 'c' }, true],
  [{ kind: 'folder', mailbox: 'a', folder: 'f' }, true],
  [{ kind: 'folder', mailbox: 'c', folder: 'f' }, false],
  [{ kind: 'box', mailbox: 'of another company' }, false],
])('%j is still among the places: %s', (place, there) => {
  expect(placeAmong(place, boxes)).toBe(there ? place : ALL_INBOXES);
});
