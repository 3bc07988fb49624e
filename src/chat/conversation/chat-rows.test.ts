import { testMessage } from '@/chat/test-message';

import { chatRows, firstUnreadId } from './chat-rows';

/** One message for each letter: "o" is another's, "v" the viewer's, "d" a deleted one. Its id is its place. */
const messagesOf = (letters: string) =>
  [...letters].map((letter, at) =>
    testMessage({ id: `${at}`, author_id: letter === 'v' ? 'me' : 'ada', deleted: letter === 'd' }),
  );

test.each([
  ['ooo', 0, null],
  ['ooodvo', 3, '1'],
  ['vdoo', 70, '2'],
  ['vdv', 1, '0'],
  ['', 2, null],
])('in %j with %i unread the line stands above %s', (letters, unread, id) => {
  expect(firstUnreadId(messagesOf(letters), unread, 'me')).toBe(id);
});

const at = (id: string, time: string) => testMessage({ id, created_at: `2025-03-${time}` });
const messages = [
  at('a', '04T23:58'),
  at('b', '04T23:59'),
  at('c', '05T00:01'),
  at('d', '05T00:02'),
  at('e', '05T00:03'),
];
const now = Date.parse('2025-03-05T09:00');

test('a new day and the unread line each begin a new group', () => {
  const drawn = (firstUnreadId: string) =>
    chatRows(messages, { now, firstUnreadId, unread: 2 })
      .map((row) =>
        row.kind === 'message' ? (row.continued ? `+${row.key}` : row.key) : row.kind === 'day' ? row.label : row.count,
      )
      .join(' ');
  expect(drawn('d')).toBe('Yesterday a +b Today c 2 d +e');
  expect(drawn('c')).toBe('Yesterday a +b Today 2 c +d +e');
});

test('a new message leaves the other rows the very same objects', () => {
  const before = chatRows(messages, { now });
  const after = chatRows([...messages, at('f', '05T00:04')], { now });
  expect(after.filter((row) => !before.includes(row)).map(({ key }) => key)).toEqual(['f']);
});
