/*
 * Takes a session through a rewind and its undo, and follows what becomes of the message's text
 * and quotes. A message with a quote is sent, the rewind hands both back, and the undo removes the
 * waiting quote again. One case also loses the hub's answers, where the hooks must reach the same
 * result from the log.
 */
import type { Fault } from 'local-hub/faults';
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';

import { threadLogQuery } from '@/core/hub/threads/log';
import { sendThreadMessage } from '@/core/hub/threads/messages';
import { readQuotes } from '@/core/session/pending/pending-quotes';
import { addQuote } from '@/core/session/web-page/pending-quotes';

import { rewindPreviewQuery, takenBackBy, useRewindThread, useUndoRewind } from './rewinds';

const phone = testPhone('p-mara');
const { hub, client } = phone;
const screen = testScreen(phone);

const quote = (text: string) => ({ text, fromSeq: 2, start: 0, end: text.length, prefix: '', suffix: '' });

/** Sends a message with a quote, lets the agent answer, and gives the message's number. */
async function quotingMessage(id: string) {
  // The quote has to wait before the message is sent, or the message would go without it.
  addQuote(id, quote('sent along'));
  const { last_seq } = await sendThreadMessage(id, 'Try it once more');
  // Loads the log into the cache, where the rewind looks up the message to restore its quotes.
  await screen.show(threadLogQuery(client, id));
  return last_seq;
}

test.each<[id: string, fault: Fault]>([
  ['t-tidewater-13', {}],
  ['t-tidewater-15', { lose: 'answer' }],
])('a rewind of %s with %j gives the message and its quotes back, and the newest can be undone', async (id, fault) => {
  const seq = await quotingMessage(id);
  expect(await client.fetchQuery(rewindPreviewQuery(id, seq))).toMatchObject({
    turns: 1,
    repos: [{ files: [{ status: 'modified' }] }],
  });

  const { answer } = await screen.change(() => useRewindThread(id), { seq, files: true }, fault);
  // When the answer was lost, this text comes from the message in the cached log.
  expect(answer?.text).toBe('Try it once more');
  expect(readQuotes(id)).toMatchObject([{ text: 'sent along' }]);

  // The rewind's event is the newest, so the log's length serves as its number, given that events
  // count up from 1 without gaps.
  const rewind = hub.companies[0]!.logs.get(id).length;
  // A stale time of 0 forces a new read, so that the cached log holds the rewind's event, through
  // which `takenBackBy` finds the message.
  await client.fetchQuery({ ...threadLogQuery(client, id), staleTime: 0 });
  expect((await screen.change(() => useUndoRewind(id), rewind, fault)).error).toBeUndefined();
  expect(takenBackBy(client, id, rewind).text).toBe('Try it once more');
  expect(readQuotes(id)).toEqual([]);
  expect((await screen.change(() => useUndoRewind(id), rewind)).error).toMatchObject({ status: 409 });
});

test('quotes that already wait are not joined by those of the rewound message', async () => {
  const id = 't-tidewater-14';
  const seq = await quotingMessage(id);
  // Picked after sending, so the list is not empty when the rewind succeeds, and the message's own
  // quote stays out.
  addQuote(id, quote('picked since'));
  expect((await screen.change(() => useRewindThread(id), { seq, files: false })).error).toBeUndefined();
  expect(readQuotes(id).map(({ text }) => text)).toEqual(['picked since']);
});
