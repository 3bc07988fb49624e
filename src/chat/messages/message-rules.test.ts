/*
 * Tests the plain rules behind a chat message, with nothing rendered: which menu entries show, how
 * a card is headed and where it leads, and which words the issue assistant gets. The first two
 * tests are tables in which each row gives only the fields that differ from a base record, so
 * changing a default in the base changes what the rows prove.
 */
import { testMessage } from '@/chat/test-message';
import type { CompanyRole } from '@/core/hub/people/records';
import type { ChatMessage, MessageCard } from '@/data/chat/records';

import { chatAssistWords, mailAssistWords } from './assist-words';
import { cardHeading, cardTarget } from './card-facts';
import { messageMenu } from './message-menu';

test.each<[string, Partial<ChatMessage>, CompanyRole, string]>([
  ['an own message', { author_id: 'me' }, 'member', 'copy reply issue-ai edit delete'],
  ['own files without words', { author_id: 'me', body: '' }, 'member', 'reply edit delete'],
  ['that of another', {}, 'member', 'copy reply issue-ai'],
  ['that of another, for an admin', {}, 'admin', 'copy reply issue-ai delete'],
  ['a deleted one', { author_id: 'me', deleted: true }, 'owner', 'reply'],
])('the menu of %s', (_, message, role, ids) => {
  const handlers = { reply: jest.fn(), edit: jest.fn(), remove: jest.fn() };
  const menu = messageMenu(testMessage(message), { user: { id: 'me', name: '', email: '' }, role }, handlers);
  // Hidden entries drop out here, so a row lists what the person sees, in the order of the menu.
  // An own message with an empty body thus gives `reply edit delete`, without `copy` and
  // `issue-ai`.
  expect(menu.flatMap(({ id, hidden }) => (hidden ? [] : id)).join(' ')).toBe(ids);
});

test.each<[Partial<MessageCard>, string, object | undefined]>([
  [{ own: true }, 'Session · PAY', { pathname: '/session/[id]' }],
  [{ shared_here: true }, 'Session · PAY · Ada', { params: { channelId: 'c', threadId: 'x' } }],
  [{}, 'Session · PAY · Ada', undefined],
  [{ own: true, access: false }, 'Session', undefined],
  [{ kind: 'issue' }, 'Issue · PAY-7', { params: { projectId: 'pay', issueId: 'x' } }],
  [{ kind: 'issue', project_key: 'OPS' }, 'Issue · OPS-7', undefined],
  [{ kind: 'pull' }, 'Pull request · PAY !7', { params: { id: 'x', kind: 'orvane' } }],
  [{ kind: 'event' }, 'Event', undefined],
])('the card %j is headed %j', (fields, heading, target) => {
  const card: MessageCard = {
    kind: 'session',
    id: 'x',
    access: true,
    project_key: 'PAY',
    number: 7,
    owner_name: 'Ada',
    ...fields,
  };
  expect(cardHeading(card)).toBe(heading);
  // An undefined `target` demands that there be no target at all; otherwise only the listed keys
  // are compared. The one known project has the key `PAY`, and the card of `OPS` is expected to
  // lead nowhere.
  expect(cardTarget(card, 'c', [{ id: 'pay', key: 'PAY' }])).toEqual(target && expect.objectContaining(target));
});

test('the issue assistant gets clean words of a bounded length', () => {
  // The ellipsis counts towards the bound: 6001 characters become 5999 and the mark, 6000 in all.
  expect(chatAssistWords('x'.repeat(6001))).toEqual({ text: `${'x'.repeat(5999)}…`, source: 'a chat message' });
  expect(mailAssistWords(' Late ', 'Ada', 'a\r\nb\n')).toEqual({ text: 'Late\n\na\nb', source: 'a mail from Ada' });
  // A blank subject leaves no empty lines before the body, and an empty name drops the "from".
  expect(mailAssistWords(' ', '', 'Body')).toEqual({ text: 'Body', source: 'a mail' });
});
