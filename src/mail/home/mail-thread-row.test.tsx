import { render, screen } from '@testing-library/react-native';

import type { MailThread } from '@/data/mail/records';

import { MailThreadRow } from './mail-thread-row';

test('a row that nobody touches stops calling its mail today’s', () => {
  const thread = {
    id: 'm',
    subject: '',
    participants: [],
    count: 1,
    last_at: '2025-03-05T14:05',
  } as unknown as MailThread;
  const press = jest.fn();
  const row = (today: string) => (
    <MailThreadRow thread={thread} today={today} onPress={press} onLongPress={press} onStar={press} />
  );
  const { rerender } = render(row('2025-03-05'));
  expect(screen.getByText('14:05')).toBeOnTheScreen();
  rerender(row('2025-03-06'));
  expect(screen.getByText('5 Mar')).toBeOnTheScreen();
});
