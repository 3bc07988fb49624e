/*
 * Sends messages to a test hub and compares two things: the JSON bodies that leave the phone, and
 * what stays stored for the session afterwards. The wrapped `fetch` records a body before it
 * passes the request on, so messages that the hub refuses are recorded too. Bodies and faults are
 * reset before each test, while the session is the same throughout.
 */
import { testPhone } from 'local-hub/testing/phone';

import { readPicks, addPick } from '@/core/hub/uploads/web-page/picked-elements';
import { readQuotes } from '@/core/session/pending/pending-quotes';
import { addQuote } from '@/core/session/web-page/pending-quotes';
import { addComment, readComments } from '@/core/session/web-page/review-comments';
import { keepsHistory, sentAt, setKeepHistory } from '@/core/session/web-page/session-marks';

import { sendThreadMessage, steerThread } from './messages';
import { withGathered } from './web-page/messages';

const { hub } = testPhone('p-mara');
const id = hub.companies[0]!.threads.find(({ state }) => state === 'idle')!.id;

const quote = { text: 'the level', fromSeq: 3, start: 0, end: 9, prefix: '', suffix: '' };
const pick = { kind: 'markup' as const, url: 'http://page', title: '', viewport: { width: 1, height: 1 }, note: '' };

/** The bodies that reach the hub. */
const bodies: object[] = [];
beforeAll(() => {
  const { fetch } = globalThis;
  globalThis.fetch = async (request, init) => {
    // A request's body can be read only once, so a clone is read and the original stays whole for
    // the real `fetch`.
    bodies.push(await (request as Request).clone().json());
    return fetch(request, init);
  };
});
beforeEach(() => {
  bodies.length = 0;
  hub.faults.clear();
});

test('a plain message is its text alone', async () => {
  await sendThreadMessage(id, 'Go on');
  expect(bodies).toEqual([{ text: 'Go on' }]);
});

/**
 * `undefined` lets the stored quotes travel, where an empty list would send none.
 */
const sendAll = (text: string) => sendThreadMessage(id, text, [], undefined, withGathered(id));

test('what was gathered for a session goes with one message, and stays when that message fails', async () => {
  addQuote(id, quote);
  addPick(id, { ...pick, elements: [], marks: [] });
  addComment(id, { path: 'src/boot.c', text: 'Why?', lines: [{ kind: 'add', text: 'wait();', newNumber: 4 }] });
  hub.faults.on('POST', { status: 503 });
  // Both start before either has ended, so the second must not take the gathered things as well.
  const [first, second] = await Promise.allSettled([sendAll('Look'), sendAll('And')]);
  expect([first?.status, second?.status]).toEqual(['rejected', 'rejected']);
  // One of each: the failure neither lost nor doubled anything.
  expect([readQuotes(id), readPicks(id), readComments(id)]).toMatchObject([[{}], [{}], [{}]]);

  hub.faults.clear();
  await sendAll('Look');
  const whole = {
    text: expect.stringMatching(/^Look\n\nComments on the changes:/),
    quotes: [{ text: 'the level', from_seq: 3, start: 0, end: 9, prefix: '', suffix: '' }],
    elements: [expect.objectContaining({ kind: 'markup', url: 'http://page' })],
  };
  // The two bodies may be recorded in either order, because each is read asynchronously first.
  expect(bodies.slice(0, 2)).toContainEqual({ text: 'And' });
  expect(bodies.slice(0, 2)).toContainEqual(expect.objectContaining(whole));
  expect(bodies[2]).toMatchObject(whole);
  expect([readQuotes(id), readPicks(id), readComments(id)]).toEqual([[], [], []]);
});

test('given quotes take the place of the stored ones', async () => {
  addQuote(id, quote);
  await sendThreadMessage(id, 'Go on', [], []);
  expect(bodies).toEqual([{ text: 'Go on' }]);
  // The stored quote was not sent, so it goes on waiting.
  expect(readQuotes(id)).toHaveLength(1);
});

test('only a message keeps the history, and only the next one', async () => {
  setKeepHistory(id, true);
  // Steering must leave the mark in place for the next message. The empty list keeps stored quotes
  // out of the bodies compared below.
  await steerThread(id, 'Wait', [], [], withGathered(id, true));
  expect(keepsHistory(id)).toBe(true);
  await sendThreadMessage(id, 'One', [], [], withGathered(id));
  // The message before has used up the mark, so this one goes without `keep_history`.
  await sendThreadMessage(id, 'Two', [], [], withGathered(id));
  expect(sentAt(id)).toBeGreaterThan(0);
  expect(bodies).toEqual([{ text: 'Wait' }, { text: 'One', keep_history: true }, { text: 'Two' }]);
});
