/*
 * Covers both ends of a typing signal. On the receiving end, live messages become marks in the
 * query cache, which are then narrowed down to the people who still type and put into a line of
 * words. On the sending end, a composer's texts are thinned out to a few signals, and a signal
 * travels through the test hub to a connected listener. Times are passed in as plain numbers, so
 * expiry and the three second limit are tested without waiting.
 */
import { QueryObserver } from '@tanstack/react-query';
import { until } from 'local-hub/testing/clock';
import { testPhone } from 'local-hub/testing/phone';

import type { Member } from '@/core/hub/people/records';

import { chatMoreKeys } from './queries';
import { applyTypingEvent, stopTyping, typingLine, typingNow, typingQuery } from './typing';
import { sendTyping, typingSender } from './typing-signals';

const { client, hub, session } = testPhone();

/**
 * Without a user id this builds a signal that names nobody.
 */
const typing = (user_id?: string) => ({ type: 'channel.typing', data: { id: 'c', user_id } });

test('live messages say who types, to whoever looks', async () => {
  const observer = new QueryObserver(client, typingQuery('c'));
  const leave = observer.subscribe(() => {});
  expect(observer.getCurrentResult().data).toEqual({});
  expect(applyTypingEvent(client, typing('ada'), 1000)).toBe(true);
  expect(applyTypingEvent(client, typing('ben'), 1000)).toBe(true);
  expect(applyTypingEvent(client, typing('ada'), 3000)).toBe(true);
  // A mark is the time of the signal plus 6000 ms. Ada's second signal at 3000 replaces her first
  // mark of 7000 with 9000, while Ben's stays at 1000 + 6000 = 7000.
  const marks = { ada: 9000, ben: 7000 };
  expect(observer.getCurrentResult().data).toEqual(marks);

  // A signal without a sender and a message of another type are both turned down, and neither may
  // touch the marks.
  expect(applyTypingEvent(client, typing(), 9000)).toBe(false);
  expect(applyTypingEvent(client, { ...typing('ada'), type: 'message.created' }, 9000)).toBe(false);
  // As after a reconnect: there is nothing to read again.
  await client.invalidateQueries();
  expect(observer.getCurrentResult().data).toEqual(marks);
  stopTyping(client, 'c', 'ben');
  expect(client.getQueryData(chatMoreKeys.typing('c'))).toEqual({ ada: 9000 });
  leave();
});

test('who types now: neither the viewer, nor who stopped', () => {
  // Asked at 7000, a mark of exactly 7000 has run out, because it must lie after the present
  // moment. So Cleo drops out, and the viewer is left out whatever the mark says.
  const marks = { me: 9000, ada: 9000, ben: 8000, cleo: 7000 };
  expect(typingNow(marks, 'me', 7000)).toEqual(['ada', 'ben']);
  expect(typingNow(undefined, 'me', 0)).toEqual([]);
});

test.each([
  [[], ''],
  [['ada'], 'Ada is typing…'],
  [['ada', 'gone'], 'Ada and Former member are typing…'],
  [['ada', 'ben', 'cleo'], 'Several people are typing…'],
])('%j: "%s"', (ids, line) => expect(typingLine(ids, [{ id: 'ada', name: 'Ada', email: '' } as Member])).toBe(line));

test('a composer tells at once that somebody types, and then every three seconds', () => {
  const sent: number[] = [];
  let now = 0;
  const type = typingSender(
    () => void sent.push(now),
    () => now,
  );
  // Blank text neither sends nor starts the pause, so the first letter at 10 goes out at once. At
  // 3009 only 2999 ms have passed, at 3010 the full 3000. The emptied composer at 9000 stays
  // silent although the pause is long over.
  for (const [at, text] of [
    [0, ' '],
    [10, 'H'],
    [3009, 'Hi'],
    [3010, 'Hi '],
    [9000, ''],
  ] as const) {
    now = at;
    type(text);
  }
  expect(sent).toEqual([10, 3010]);
});

test('the others in the conversation hear of it, and a lost signal is nobody’s trouble', async () => {
  const heard: string[] = [];
  hub.connect({ send: (text) => void heard.push(text), close: () => {} }, session.token);
  sendTyping('c-jonas');
  // The guard against a second signal is kept per conversation, so the one still on its way to the
  // first does not hold this one back.
  sendTyping('c-gone', 'root');
  await until(() => heard.length > 0);
  expect(heard.map((text) => JSON.parse(text))).toEqual([
    { type: 'channel.typing', data: { id: 'c-jonas', user_id: 'tidewater-mara' } },
  ]);
});
