import { QueryObserver } from '@tanstack/react-query';
import { done, pass } from 'local-hub/testing/clock';
import { testPhone } from 'local-hub/testing/phone';

import { onUnheardFailure } from '@/core/hub/changes/unheard-failures';

import { mailFileUrl } from './mail-file-url';
import { folderOf, mailboxName, mailboxShortName, unreadMail } from './mailboxes';
import { mailboxesQuery, mailDraftsQuery, mailThreadQuery, mailThreadsQuery } from './queries';
import type { MailFilter } from './records';

const { client, hub } = testPhone();

/** The addresses asked for while `ask` runs. */
async function asking<T>(ask: Promise<T>) {
  const fetch = hub.fetch;
  const asked: string[] = [];
  hub.fetch = (request) => {
    asked.push(request.url.replace(/^.*api\/v1/, ''));
    return fetch.call(hub, request);
  };
  const answer = await ask;
  hub.fetch = fetch;
  return { answer, asked };
}

test('the mailboxes that the person reads', async () => {
  const { mailboxes, can_connect } = await client.fetchQuery(mailboxesQuery);
  expect(can_connect).toBe(true);
  expect(mailboxes.map((box) => [mailboxName(box), mailboxShortName(box), box.can_send])).toEqual([
    ['mara@tidewater.example', 'mara', true],
    ['Harbour support', 'Harbour support', true],
    ['Station reports', 'Station reports', false],
    ['orders@tidewater.example', 'orders', true],
  ]);
  expect(unreadMail(mailboxes)).toBe(5);
  expect(folderOf(mailboxes[0]!, 'trash')?.id).toBe('box-mara-trash');
  expect(mailboxShortName({ label: ' ', address: '@x.example' })).toBe('@x.example');
});

test.each<[MailFilter, string, number]>([
  [{ view: 'inbox', q: '', unread: false }, '?view=inbox', 51],
  [{ view: 'inbox', unread: true }, '?view=inbox&unread=true', 5],
  [{ view: 'inbox', mailbox: 'box-mara', q: 'yacht' }, '?view=inbox&mailbox=box-mara&q=yacht', 0],
  [{ view: 'spam', q: 'yacht' }, '?view=spam&q=yacht', 1],
  [
    { view: 'all', mailbox: 'box-mara', folder: 'box-mara-travel' },
    '?view=all&mailbox=box-mara&folder=box-mara-travel',
    1,
  ],
])('the list of %j', async (filter, query, count) => {
  const { answer, asked } = await asking(client.fetchQuery(mailThreadsQuery(filter)));
  expect(asked).toEqual([`/mail/threads${query}`]);
  expect(answer.threads).toHaveLength(count);
});

test('the old list stays on show while a search runs, but not under the name of another place', async () => {
  const observer = new QueryObserver(client, mailThreadsQuery({ view: 'sent' }));
  const leave = observer.subscribe(() => {});
  const { data } = await observer.refetch();
  observer.setOptions(mailThreadsQuery({ view: 'sent', q: 'horn' }));
  expect(observer.getCurrentResult()).toMatchObject({ isPlaceholderData: true, data });
  observer.setOptions(mailThreadsQuery({ view: 'starred' }));
  expect(observer.getCurrentResult().data).toBeUndefined();
  leave();
});

test('a conversation, with pictures from elsewhere only when asked', async () => {
  const plain = await asking(client.fetchQuery(mailThreadQuery('mail-4', false)));
  const pictures = await asking(client.fetchQuery(mailThreadQuery('mail-4', true)));
  expect([plain.asked, pictures.asked]).toEqual([['/mail/threads/mail-4'], ['/mail/threads/mail-4?images=true']]);
  expect(plain.answer.messages).toMatchObject([{ remote_images: true }]);
});

test('a mail that comes back is told once, seen leaving or not, and one that came back long ago is not', async () => {
  const told = jest.fn();
  onUnheardFailure(told);
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  const draft = hub.companies[0]!.drafts.find(({ state }) => state === 'draft')!;
  for (const state of ['draft', 'failed', 'failed', 'sending', 'failed']) {
    Object.assign(draft, { state, error: 'Nobody takes it.' });
    await done(client.fetchQuery({ ...mailDraftsQuery, staleTime: 0 }));
  }
  const read = client.fetchQuery({ ...mailDraftsQuery, staleTime: 0 });
  client.setQueryData(mailDraftsQuery.queryKey, []);
  await done(read);
  await pass(1000);
  jest.useRealTimers();
  const once = ['Not sent', new Error('Nobody takes it.')];
  expect(told.mock.calls).toEqual([once, once]);
});

test('a picture in a mail is on the hub', async () => {
  const { messages } = await client.fetchQuery(mailThreadQuery('mail-1', false));
  const { html = '', attachments } = messages.at(-1)!;
  const picture = attachments.find(({ inline }) => inline)!;
  const url = mailFileUrl(picture.id, true);
  expect(html).toContain(`src="${url}"`);
  expect(mailFileUrl('a/b')).toBe('/api/v1/mail/attachments/a%2Fb');
});
