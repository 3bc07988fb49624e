import type { MeRecord, Member } from '@/core/hub/people/records';

import { cardKindName, isLive, noAccessLine } from './cards';
import { editedByLine } from './edited-by-line';
import { canDeleteMessage, canEditMessage } from './message-rights';
import { previewText } from './preview-text';
import { reactorNames } from './reactions';
import type { ChatMessage, MessageCard } from './records';
import { inlineReplies, parseChannelSearch } from './web-page/reply-threads';

const members = ['Ada', 'Ben', 'Cleo', 'Dan'].map((name) => ({ id: name, name, email: '' }) as Member);
const message = (fields: object = {}) => ({ author_id: 'Ada', body: '', deleted: false, ...fields }) as ChatMessage;
const files = (...types: string[]) => types.map((content_type) => ({ content_type }));
const session: MessageCard = { kind: 'session', id: 's', access: true, title: 'Alarms', state: 'waiting' };

test.each([
  [{ body: '**High**  water\n\n- in Cork' }, 'High water in Cork'],
  [{ files: files('image/png') }, 'Sent a picture'],
  [{ files: files('image/heic') }, 'Sent a file'],
  [{ files: files('image/png', 'image/gif') }, 'Sent 2 pictures'],
  [{ files: files('image/png', 'application/pdf') }, 'Sent 2 files'],
  [{ cards: [session] }, 'Shared a session: Alarms'],
  [{ cards: [{ ...session, access: false }] }, 'Shared a session'],
  [{ cards: [{ ...session, kind: 'pull', title: '' }] }, 'Named a pull request'],
  [{}, ''],
])('%j reads "%s"', (fields, text) => expect(previewText(message(fields), members, 'me', true)).toBe(text));

test('a preview says who wrote it, unless that is plain or unknown', () => {
  const hi = message({ body: 'Hi' });
  expect(previewText(hi, members, 'me', false)).toBe('Ada: Hi');
  expect(previewText(hi, [], 'me', false)).toBe('Former member: Hi');
  expect(previewText(hi, undefined, 'me', false)).toBe('Hi');
  expect(previewText(hi, members, 'Ada', true)).toBe('You: Hi');
  const byAgent = { ...hi, author_agent: { name: 'Claude Code', kind: 'claude' } };
  expect(previewText(byAgent, members, 'Ada', true)).toBe('Claude Code: Hi');
  expect(previewText({ ...byAgent, author_agent: { name: 'Ada', kind: 'custom' } }, members, 'me', true)).toBe('Hi');
  expect(previewText(message({ deleted: true }), members, 'Ada', false)).toBe('Message deleted');
});

test.each([
  [['me'], 'You'],
  [['Ada', 'gone'], 'Ada and Former member'],
  [['Ada', 'me', 'Ben'], 'Ada, You and Ben'],
  [['Ada', 'Ben', 'Cleo', 'Dan'], 'Ada, Ben, Cleo and 1 other'],
  [['Ada', 'Ben', 'Cleo', 'Dan', 'me'], 'Ada, Ben, Cleo and 2 others'],
  [[], ''],
])('reactions of %j', (user_ids, names) => expect(reactorNames({ emoji: '👍', user_ids }, members, 'me')).toBe(names));

test.each([
  ['Ada', 'member', false, true, true],
  ['Ben', 'member', false, false, false],
  ['Ben', 'admin', false, false, true],
  ['Ada', 'owner', true, false, false],
] as const)('%s, %s, deleted %s: edits %s, deletes %s', (id, role, deleted, edits, deletes) => {
  const viewer = { user: { id }, role } as MeRecord;
  expect([canEditMessage, canDeleteMessage].map((can) => can(message({ deleted }), viewer))).toEqual([edits, deletes]);
});

test('cards in words', () => {
  expect(isLive(session)).toBe(true);
  expect(isLive({ ...session, access: false })).toBe(false);
  expect(isLive({ ...session, state: 'idle' })).toBe(false);
  expect(noAccessLine(session)).toBe('A session you cannot open.');
  expect(noAccessLine({ ...session, owner_name: 'Ada' })).toBe("A session of Ada's. Ask them to share it here.");
  expect(noAccessLine({ ...session, kind: 'pull' })).toBe('Pull request in a project you cannot see.');
  expect(cardKindName(session)).toBe('Session');
});

test('a few replies stand under their message, the rest is counted', () => {
  const replies = [1, 2, 3, 4, 5].map((id) => message({ id }));
  expect(inlineReplies(replies, 9)).toEqual({ shown: replies.slice(2), inPanel: true, hidden: 2 });
  expect(inlineReplies(undefined, 4)).toEqual({ shown: [], inPanel: true, hidden: 4 });
  expect(inlineReplies(replies.slice(0, 3), 3)).toEqual({ shown: replies.slice(0, 3), inPanel: false, hidden: 0 });
  expect(parseChannelSearch({ thread: 'm' })).toEqual({ thread: 'm' });
  expect(parseChannelSearch({ thread: ['m'] })).toEqual({});
});

test('an agent’s message that a person changed', () => {
  const author_agent = { name: 'Scout', kind: 'custom' };
  expect(editedByLine({ author_agent, edited_by: 'Ada' }, members)).toBe('edited by Ada');
  expect(editedByLine({ author_agent, edited_by: 'Ada' }, undefined)).toBe('edited by its person');
  expect(editedByLine({ edited_by: 'Ada' }, members)).toBeUndefined();
  expect(editedByLine({ author_agent }, members)).toBeUndefined();
});
