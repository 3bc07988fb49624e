import { testMember } from '@/chat/test-message';
import type { DraftFile } from '@/common/drafts/draft';
import { draftOf, setDraft } from '@/common/drafts/drafts';
import { sendAhead } from '@/common/drafts/send-draft';
import { CHAT_FILE_MAX_BYTES } from '@/data/chat/limits';
import type { MessageCard } from '@/data/chat/records';

import { chatSend, refusedHere, vetChatFiles } from './chat-send';
import { alsoChosen, insertMention, mentionCandidates, mentionIds, mentionQuery } from './mentions';

const ops = testMember('ops', 'Ops');
const lead = testMember('lead', 'Ops Lead');
const issue: MessageCard = { kind: 'issue', id: 'i', access: true, project_key: 'PAY', number: 1 };
const session: MessageCard = { kind: 'session', id: 's', access: true, title: 'Fix it', own: true };
const file = (fields: Partial<DraftFile> = {}): DraftFile => ({
  key: 'f',
  name: 'a.txt',
  type: 'text/plain',
  uri: '',
  ...fields,
});
const chosen = { attachments: [], members: [ops, lead, lead], cards: [issue, session], share: true };

test.each([
  ['blanks', { text: ' \n' }, null],
  ['a letter too many', { text: 'x'.repeat(10_001) }, null],
  ['a file on its way', { text: 'Hi', attachments: [file()] }, null],
  ['a file that failed', { text: 'Hi', attachments: [file({ error: 'No' })] }, null],
  ['a file alone', { text: '', attachments: [file({ id: 'a' })] }, { body: '', attachment_ids: ['a'] }],
  ['a reply', { text: ' Hi ', threadRootId: 'r' }, { body: 'Hi', thread_root_id: 'r' }],
  ['the longer of two names', { text: '@ops lead' }, { body: '@ops lead', mention_ids: ['lead'] }],
  ['names that were changed', { text: '@Opsy #PAY-12' }, { body: '@Opsy #PAY-12' }],
  ['an issue', { text: '#PAY-1.' }, { body: '#PAY-1.', refs: [{ kind: 'issue', id: 'i' }] }],
  [
    'an own session',
    { text: '#Fix it' },
    { body: '#Fix it', refs: [{ kind: 'session', id: 's' }], share_sessions: true },
  ],
  ['one kept to oneself', { text: '#Fix it', share: false }, { body: '#Fix it', refs: [{ kind: 'session', id: 's' }] }],
])('%s', (_, draft, body) => {
  expect(chatSend({ ...chosen, ...draft }).body).toEqual(body);
});

test('files that are too big or too many are refused, and use up room', () => {
  const picked = [file({ size: CHAT_FILE_MAX_BYTES + 1 }), file({ size: CHAT_FILE_MAX_BYTES }), file()];
  const vetted = vetChatFiles(picked, Array<DraftFile>(8).fill(file()));
  expect(vetted.map(({ error }) => error)).toEqual([
    'Too big: a file can be at most 20.0 MB.',
    undefined,
    'A message can carry 10 files.',
  ]);
  expect([...vetted, file({ error: 'No network' })].map(refusedHere)).toEqual([true, false, true, false]);
});

test('a photo that comes back leaves the words beside it as unshared as they were', async () => {
  setDraft('photo', { attachments: [file({ id: 'old' })] });
  const sent = sendAhead('photo', () => Promise.reject(new Error('Tunnel')));
  setDraft('photo', { text: '#Fix it', cards: [session], share: false });
  await expect(sent).rejects.toThrow('Tunnel');
  expect(draftOf('photo')).toMatchObject({ text: '#Fix it', share: false });
});

test('what could not be sent comes back in front, still mentions whom it did, and shares no more than that', async () => {
  const kept = { members: [lead], cards: [session], share: false };
  setDraft('k', { text: '@Ops Lead #Fix it', attachments: [file({ id: 'old' })], ...kept });
  const sent = sendAhead('k', () => Promise.reject(new Error('Tunnel')));
  expect(draftOf('k')).toMatchObject({ text: '', attachments: [] });
  setDraft('k', { text: '@Ops', attachments: [file({ id: 'new' })], members: [ops], share: true });
  await expect(sent).rejects.toThrow('Tunnel');
  expect(chatSend({ share: true, ...draftOf('k') }).body).toEqual({
    body: '@Ops Lead #Fix it\n@Ops',
    mention_ids: ['lead', 'ops'],
    attachment_ids: ['old', 'new'],
    refs: [{ kind: 'session', id: 's' }],
  });
});

test.each([
  ['@|', '', '@Ada |'],
  ['Hi @ad|, look', 'ad', 'Hi @Ada |, look'],
  ['ada@x|', undefined, 'ada@xAda |'],
  ['@ad |', undefined, '@ad Ada |'],
])('with the caret as in %j', (typed, query, inserted) => {
  const [text, caret] = [typed.replace('|', ''), typed.indexOf('|')];
  expect(mentionQuery(text, caret)).toBe(query);
  expect(insertMention(text, caret, 'Ada')).toEqual({ text: inserted.replace('|', ''), caret: inserted.indexOf('|') });
});

test('whoever deletes a name and chooses a namesake means only that one', () => {
  const [wrong, right] = [testMember('wrong', 'Ada'), testMember('right', 'Ada')];
  const idsAfter = (text: string) => mentionIds(`${text}Ada`, alsoChosen(text, text.length, [wrong], right));
  expect(idsAfter('Hi @')).toEqual(['right']);
  expect(idsAfter('Hi @Ada and @')).toEqual(['wrong', 'right']);
});

test('six people are offered, by name or e-mail, and never the viewer', () => {
  const members = [...'abcdefgh'].map((id) => testMember(id, ''));
  expect(mentionCandidates(members, 'b', 'X.DEV').map(({ id }) => id)).toEqual([...'acdefg']);
});

test('two messages go in turn, and when the first fails both come back in their order', async () => {
  const calls: { arrive: () => void; fail: (error: Error) => void }[] = [];
  const send = (text: string) => {
    setDraft('two', { text });
    return sendAhead('two', () => new Promise<void>((arrive, fail) => calls.push({ arrive, fail })));
  };
  const first = send('One');
  const second = send('Two');
  const third = send('Three');
  setDraft('two', { text: 'Four' });
  calls[0]!.arrive();
  await first;
  await Promise.resolve();
  expect(draftOf('two')).toMatchObject({ text: 'Four', leaving: [{ text: 'Two' }, { text: 'Three' }] });
  calls[1]!.fail(new Error('Tunnel'));
  await expect(second).rejects.toThrow('Tunnel');
  await third;
  expect([calls.length, draftOf('two').text]).toEqual([2, 'Two\nThree\nFour']);
});
