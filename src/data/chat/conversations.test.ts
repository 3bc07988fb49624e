/*
 * Pins down how conversations are called, which line stands under a personal chat, where the
 * members come from and which chat is found again for the same people. The cases run on bare
 * records and one short list of members, with `me` as the viewer throughout.
 */
import type { Member } from '@/core/hub/people/records';

import {
  channelHeading,
  conversationTitle,
  existingConversation,
  membersSource,
  peopleOf,
  personalLine,
} from './conversations';
import { defaultChannel } from './web-page/conversations';
import type { Channel } from './records';

const channel = (kind: string, fields: Partial<Channel> = {}) => ({ id: 'c', kind, ...fields }) as Channel;
const member = (id: string, name: string, email = '') => ({ id, name, email }) as Member;
/**
 * Zoe has no name, so her email has to serve, in titles and in sorting.
 */
const members = [member('me', 'Mara'), member('ada', 'Ada'), member('zoe', '', 'zoe@x.example'), member('Åke', 'Åke')];

// An unknown kind is named by its people like a direct message, but its heading keeps the "#",
// because `channelHeading` looks at the raw kind. An open channel without a name stays empty and
// does not fall back on its members.
test.each([
  [channel('dm', { member_ids: ['me', 'ada'] }), 'Ada', 'Ada'],
  [channel('dm', { member_ids: ['zoe', 'me', 'gone'] }), 'zoe, Former member', 'zoe, Former member'],
  [channel('dm', { member_ids: ['me'] }), 'Direct message', 'Direct message'],
  [channel('group', { member_ids: ['me', 'ada'], name: 'Tides' }), 'Tides', 'Tides'],
  [channel('group', { member_ids: ['me', 'ada'], name: '' }), 'Ada', 'Ada'],
  [channel('private', { name: 'board' }), 'board', '# board'],
  [channel('open', { member_ids: ['ada'] }), '', '# '],
  [channel('new kind', { member_ids: ['me', 'ada'] }), 'Ada', '# Ada'],
])('%j is called "%s"', (one, title, heading) => {
  expect(conversationTitle(one, members, 'me')).toBe(title);
  expect(channelHeading(one, members, 'me')).toBe(heading);
});

test('nobody is named before the members are known', () =>
  expect(conversationTitle(channel('dm', { member_ids: ['me', 'ada'] }), undefined, 'me')).toBe('Direct message'));

test.each([
  [channel('group', { member_ids: ['me'] }), 'Group chat · 1 person'],
  [channel('group'), 'Group chat · 0 people'],
  [channel('dm', { member_ids: ['me', 'ada', 'zoe'] }), 'Group message'],
  [channel('dm', { member_ids: ['me', 'ada'] }), 'Direct message'],
])('%j has the line "%s"', (one, line) => expect(personalLine(one)).toBe(line));

// The kind decides before the project does, so a private channel inside a project still has its
// own list.
test.each([
  [channel('group'), 'group'],
  [channel('private', { project_id: 'p' }), 'private'],
  [channel('open', { project_id: 'p' }), 'project'],
  [channel('open'), 'company'],
  [channel('dm'), 'conversation'],
  [channel('new kind'), 'conversation'],
])('the members of %j come from the %s', (one, source) => expect(membersSource(one)).toBe(source));

test('people stand by name, the viewer first', () => {
  const ids = ['zoe', 'gone', 'Åke', 'me', 'ada'];
  // `gone` matches no member and drops out.
  expect(peopleOf(ids, members, 'me').map(({ id }) => id)).toEqual(['me', 'ada', 'Åke', 'zoe']);
});

test('the conversation with exactly these people', () => {
  const pair = { ...channel('dm', { member_ids: ['ada', 'me'] }), id: 'pair' };
  const named = { ...channel('group', { member_ids: ['me', 'ada', 'zoe'], name: 'Tides' }), id: 'named' };
  const unnamed = { ...named, id: 'unnamed', name: '' };
  // The private copy has the same people and stands first, so a search by people alone would
  // return it instead of `pair`.
  const channels = [{ ...pair, kind: 'private' as const }, pair, named, unnamed];
  const find = (...people: string[]) => existingConversation(channels, 'me', people)?.id;
  // Duplicates and the viewer fall together: `me, ada, ada, me` becomes the key `ada,me`.
  expect(find('ada', 'ada', 'me')).toBe('pair');
  expect(find('zoe', 'ada')).toBe('unnamed');
  expect(find('zoe')).toBeUndefined();
});

test('the channel to begin with', () => {
  const [tea, general] = [channel('open', { name: 'tea' }), channel('open', { name: 'general' })];
  // "general" wins although "tea" stands before it.
  expect(defaultChannel([channel('dm'), tea, general])).toBe(general);
  expect(defaultChannel([channel('dm'), tea])).toBe(tea);
  expect(defaultChannel([channel('group', { name: 'general' })])).toBeUndefined();
});
