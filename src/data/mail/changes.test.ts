/*
 * Makes each change to mail against a test hub and checks the requests that follow, what the query
 * cache shows before and after the answer, and what remains when a request fails or is lost. One
 * hub and one client serve all the tests, so what one test leaves behind is there for the next.
 * The mailboxes and the drafts are shown before the first test, and a change that affects them is
 * expected to have them read again. Some tests replace `hub.fetch` to look at or hold back a
 * request, and must put it back.
 */
import { until } from 'local-hub/testing/clock';
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import { latestMessageQuery } from '@/data/chat/queries';

import {
  useCreateDraft,
  useDeleteDraft,
  useMailAction,
  useMailToIssue,
  useSendDraft,
  useShareMailThread,
  useUndoSend,
  useUpdateDraft,
} from './changes';
import { mailboxesQuery, mailDraftQuery, mailDraftsQuery, mailThreadQuery, mailThreadsQuery } from './queries';
import type { DraftText, MailAction, MailThread } from './records';

const phone = testPhone();
const { hub, client } = phone;
const { show, change } = testScreen(phone);

beforeAll(() => show(mailboxesQuery, mailDraftsQuery));

/**
 * The order counts, as the requests are compared one by one. `READ.slice(1)` is the drafts alone.
 */
const READ = ['GET /mail/mailboxes', 'GET /mail/drafts'];
const text: DraftText = {
  mailbox_id: 'box-mara',
  to: [{ address: 'ada@x.example' }],
  cc: [],
  bcc: [],
  subject: 'Tides',
  body: 'They come and go.',
};
/**
 * With a delay of 60 the mail is still waiting when a test takes it back. A test that needs it to
 * leave sets 0.
 */
const mail = { subject: 'Tides', delay: 60, save: async () => {} };

// The rows depend on their order, since the last four act on the same draft: it is written, sent,
// taken back and deleted. Without the undo the hub would refuse to delete it. Saving a text reads
// nothing again.
test.each([
  ['POST /mail/threads/mail-1/actions', () => change(useMailAction, { id: 'mail-1', action: 'read' }), READ],
  ['POST /mail/drafts', () => change(useCreateDraft, { kind: 'new', mailbox_id: 'box-mara' }), READ.slice(1)],
  ['PATCH /mail/drafts/draft-empty', () => change(useUpdateDraft, { id: 'draft-empty', body: text }), []],
  ['POST /mail/drafts/draft-empty/send', () => change(useSendDraft, { ...mail, id: 'draft-empty' }), READ],
  ['POST /mail/drafts/draft-empty/undo', () => change(useUndoSend, 'draft-empty'), READ],
  ['DELETE /mail/drafts/draft-empty', () => change(useDeleteDraft, 'draft-empty'), READ],
])('%s', async (request, make, read) => {
  const { asked, ...done } = await make();
  expect(asked).toEqual([request, ...read]);
  // A draft opens, and a mail can be taken back, while the lists are still read.
  expect(done).toMatchObject({ waited: read.length === 0 });
  // `change` hands a failure back as `error` instead of throwing, so a success has to be checked
  // for.
  expect(done).not.toHaveProperty('error');
});

test('the list of drafts has the last words, even if they could not be saved', async () => {
  // The hub refuses the text and no list is read again, so the new subject can only come from what
  // the change itself wrote into the cache.
  const { asked } = await change(useUpdateDraft, { id: 'draft-audit', body: text }, { status: 409 });
  expect(asked).toEqual(['PATCH /mail/drafts/draft-audit']);
  const drafts = client.getQueryData(mailDraftsQuery.queryKey);
  expect(drafts).toContainEqual(expect.objectContaining({ id: 'draft-audit', subject: 'Tides' }));
});

test('a draft that has left cannot be taken back, and the lists are read again', async () => {
  // The first request is the undo itself, and the rest are the lists read after its failure.
  const { error, asked } = await change(useUndoSend, 'gone');
  expect(error).toMatchObject({ status: 409 });
  expect(asked.slice(1)).toEqual(READ);
});

test('a mail that waits to leave is neither sent twice nor thrown away', async () => {
  const { answer } = await change(useCreateDraft, { kind: 'reply', mailbox_id: 'box-support', message_id: 'mail-1-5' });
  const send = { ...mail, id: answer!.id };
  await change(useSendDraft, send);
  // The two run one after the other, both while the mail is waiting. That the undo then succeeds
  // shows that neither refusal disturbed it.
  const refused = [await change(useSendDraft, send), await change(useDeleteDraft, send.id)];
  const undone = await change(useUndoSend, send.id);
  expect(refused).toMatchObject([{ error: { status: 409 } }, { error: { status: 409 } }]);
  expect(undone).not.toHaveProperty('error');
});

// If only the answer is lost, the hub has the mail, so the change ends without an error and the
// draft is `sending`. If the request is lost, nothing reached the hub: the error has status 0 and
// the draft is still a draft.
test.each([
  ['answer', undefined, 'sending'],
  ['request', { status: 0 }, 'draft'],
] as const)('a mail whose %s is lost on the way', async (lose, error, state) => {
  const { answer } = await change(useCreateDraft, { kind: 'reply', mailbox_id: 'box-support', message_id: 'mail-1-5' });
  const { id } = answer!;
  const sent = await change(useSendDraft, { ...mail, id }, { lose });
  expect(sent.error).toEqual(error && expect.objectContaining(error));
  expect(client.getQueryData(mailDraftsQuery.queryKey)).toContainEqual(expect.objectContaining({ id, state }));
  // A mail that waits to leave can't be deleted, so it is taken back first. In the other case it
  // never left.
  if (!error) await change(useUndoSend, id);
  await change(useDeleteDraft, id);
});

test('a draft that was begun elsewhere is not taken for one whose request is lost', async () => {
  const { drafts } = hub.companies[0]!;
  // The other draft is as alike as can be: the same kind and mailbox as the one asked for below,
  // and changed just five seconds ago.
  const [begun, updated_at] = [drafts.find(({ kind }) => kind === 'new')!, new Date(Date.now() - 5000).toISOString()];
  drafts.unshift({ ...begun, id: 'elsewhere', mailbox_id: 'box-mara', updated_at });
  // Marks the list as stale without reading it, so the hub has the other draft while the cache
  // doesn't know of it.
  void client.invalidateQueries({ ...mailDraftsQuery, refetchType: 'none' });
  const { error, asked } = await change(useCreateDraft, { kind: 'new', mailbox_id: 'box-mara' }, { lose: 'request' });
  expect(error).toMatchObject({ status: 0 });
  // A draft opens without another look at the list first.
  expect(asked[0]).toBe('POST /mail/drafts');
});

test('a mail that was answered stands in its conversation', async () => {
  const reply = { kind: 'reply_all', mailbox_id: 'box-support', message_id: 'mail-1-5' } as const;
  const { answer: draft } = await change(useCreateDraft, reply);
  expect(draft).toMatchObject({
    to: [{ address: 'siobhan.keane@portofcork.example' }],
    cc: [{ address: 'mara@tidewater.example' }],
    subject: 'Re: Alarm came four minutes after the water',
  });
  // Without a delay the mail leaves at once, and the short wait below gives the hub time to put it
  // into the conversation.
  await change(useSendDraft, { ...mail, id: draft!.id, delay: 0 });
  await new Promise((resolve) => setTimeout(resolve, 5));
  const { messages } = await client.fetchQuery(mailThreadQuery('mail-1', false));
  expect(messages.at(-1)).toMatchObject({ from: { name: 'Mara Lindqvist' }, folder_id: 'box-support-sent' });
  // A `staleTime` of 0 forces a request, where a cached draft could otherwise be the answer. The
  // 404 shows that the draft is gone once its mail has left.
  await expect(client.fetchQuery({ ...mailDraftQuery(draft!.id), staleTime: 0 })).rejects.toMatchObject({
    status: 404,
  });
});

test('a mail becomes an issue, or is told in a chat', async () => {
  // With an empty title the issue takes the subject of the mail.
  const issue = await change(useMailToIssue, { id: 'mail-1', projectId: 'harbour', title: '' });
  expect(issue).toMatchObject({ answer: { project_key: 'HARB' } });
  expect(hub.companies[0]!.issues.at(-1)?.title).toBe('Alarm came four minutes after the water');

  const share = { id: 'mail-1', channelId: 'c-general', note: 'Look' };
  await change(useShareMailThread, share);
  const message = await client.fetchQuery(latestMessageQuery('c-general'));
  // The note comes first, then an empty line, then the subject in bold.
  expect(message?.body).toMatch(/^Look\n\n\*\*Alarm came/);
});

test('a conversation is moved into a folder that people made', async () => {
  const folder = 'box-mara-certificates';
  await change(useMailAction, { id: 'mail-2', action: 'move', folder });
  const { threads } = await client.fetchQuery(mailThreadsQuery({ view: 'all', mailbox: 'box-mara', folder }));
  expect(threads.map(({ id }) => id)).toContain('mail-2');
});

describe('in every list a conversation', () => {
  const lists = [mailThreadsQuery({ view: 'inbox' }), mailThreadsQuery({ view: 'starred' })];
  const shown = () =>
    lists.map(({ queryKey }) => client.getQueryData(queryKey)?.threads.find(({ id }) => id === 'mail-1'));

  // Puts the conversation into both lists again, whatever the test before did to it, and reads
  // them afresh so that the cache agrees with the hub.
  beforeEach(async () => {
    await change(useMailAction, { id: 'mail-1', action: 'inbox' });
    await change(useMailAction, { id: 'mail-1', action: 'star' });
    await Promise.all(lists.map((list) => client.fetchQuery({ ...list, staleTime: 0 })));
  });

  // The marks are expected in both lists alike, so a conversation that lost its star still stands
  // in the starred list, only marked. Undefined means that it has left both.
  test.each<[MailAction, Partial<MailThread> | undefined]>([
    ['unread', { unread: true }],
    ['read', { unread: false }],
    ['unstar', { starred: false }],
    ['archive', undefined],
  ])('that is marked "%s" shows it before the hub has answered', async (action, marks) => {
    const before = shown();
    expect(before).toMatchObject([{ id: 'mail-1' }, { id: 'mail-1' }]);
    let during: unknown;
    const seen = hub.fetch.bind(hub);
    hub.fetch = (request) => {
      // Keeps what the lists show at the first request, which is the change itself. Later requests
      // don't overwrite it.
      during ??= shown();
      return seen(request);
    };
    // The change fails, so the marks seen in between can't have come from an answer of the hub.
    await change(useMailAction, { id: 'mail-1', action }, { status: 500 });
    hub.fetch = seen;
    expect(during).toEqual(before.map((thread) => marks && { ...thread, ...marks }));
  });

  test('that was put away stays away when the hub answers before it has heard of that', async () => {
    const carryOut = hub.fetch.bind(hub);
    let hear = () => {};
    const heard = new Promise<void>((resolve) => (hear = resolve));
    // Reading goes through at once, while the change is held back until `hear` is called. The hub
    // therefore still has the conversation in its inbox when the list is read.
    hub.fetch = (request) => (request.method === 'GET' ? carryOut(request) : heard.then(() => carryOut(request)));
    const putAway = change(useMailAction, { id: 'mail-1', action: 'archive' });
    // The change must be under way before the list is read, or there would be nothing yet to keep
    // the conversation away.
    await until(() => client.isMutating() > 0);
    const { threads } = await client.fetchQuery({ ...lists[0]!, staleTime: 0 });
    expect(threads.map(({ id }) => id)).not.toContain('mail-1');
    // Has to come before the wait for `putAway`, which can't end while its request is held.
    hear();
    await putAway;
    hub.fetch = carryOut;
  });
});
