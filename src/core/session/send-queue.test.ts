import type { LogEvent } from './log/log-event';
import type { QueuedMessage } from './send-queue';
import {
  countTwin,
  holdAfterStop,
  nextToSend,
  queued,
  queueStopped,
  readyForNext,
  resumeAfterStop,
  settledSteers,
  withoutArrived,
} from './send-queue';
import { pendingSends } from './web-page/send-queue';
import { event } from './log/test-event';
import type { ThreadState } from './thread';

const item = (id: string, fields: Partial<QueuedMessage> = {}): QueuedMessage => ({ id, text: id, ...fields });

test('a new item holds only what there is, under an id of its own', () => {
  const { id, ...rest } = queued('Hi');
  expect(rest).toEqual({ text: 'Hi' });
  expect(id).toMatch(/^q-[a-z0-9]{1,8}-1$/);
  expect(queued('Hi', ['f1'])).toEqual({ id: id.replace(/1$/, '2'), text: 'Hi', attachments: ['f1'] });
});

describe('a session is ready for the next message', () => {
  const message = event(50, 'message');
  const end = event(60, 'turn_done');
  test.each([
    ['when nothing was said', 'idle', [], 0, true],
    ['not while its log is behind', 'idle', [], 1, false],
    ['after the turn', 'idle', [message, end], 60, true],
    ['not during the turn', 'idle', [message], 50, false],
    ['not when the turn goes on', 'idle', [message, event(60, 'turn_done', { more: true })], 60, false],
    ['after it failed', 'failed', [message], 50, true],
    ['not while only the turn before is known to have failed', 'failed', [message], 49, false],
    ['not while it waits for an answer', 'waiting', [message, end], 60, false],
    ['not without its device', 'offline', [message, end], 60, false],
    ['after a steer', 'idle', [message, end, event(70, 'message', { steer: 's' })], 70, true],
    ['after a hidden message', 'idle', [message, end, event(70, 'message', { hidden: true })], 70, true],
    ['after a rewound message', 'idle', [end, event(70, 'message'), event(80, 'rewound', { seq: 70 })], 80, true],
  ] as [string, ThreadState, LogEvent[], number, boolean][])('%s', (_name, state, events, lastSeq, ready) =>
    expect(readyForNext(state, events, lastSeq)).toBe(ready),
  );
});

describe('an item leaves the queue', () => {
  const files = { attachments: [{ id: 'f1', name: 'a.png' }] };
  test.each([
    ['once the session is as far as the hub said', { send: true, seq: 40 }, 40, [], true],
    ['not before', { send: true, seq: 40 }, 39, [], false],
    [
      'when its steer is in the log',
      { steer: true, sending: true, after: 5 },
      6,
      [event(6, 'message', { steer: 's' })],
      true,
    ],
    ['not for a message that is no steer', { steer: true, sending: true, after: 5 }, 6, [event(6, 'message')], false],
    [
      'not for a message from elsewhere',
      { send: true, sending: true, after: 5 },
      6,
      [event(6, 'message', { by: 'x' })],
      false,
    ],
    [
      'when it arrived though its answer was lost',
      { after: 5, went: { text: 'x' }, refused: 'No answer' },
      6,
      [event(6, 'message', { text: 'x' })],
      true,
    ],
    ['not for an older message', { after: 6, went: { text: 'x' } }, 6, [event(6, 'message', { text: 'x' })], false],
    [
      'not for the same text with a file',
      { after: 5, went: { text: 'x' } },
      6,
      [event(6, 'message', { text: 'x', ...files })],
      false,
    ],
    [
      'with its file',
      { after: 5, went: { text: 'x', attachments: ['f1'] } },
      6,
      [event(6, 'message', { text: 'x', ...files })],
      true,
    ],
    ['not before it went', { after: 5, sending: true }, 6, [event(6, 'message', { text: 'x' })], false],
    ['though the hub trimmed it', { after: 5, went: { text: ' x\n' } }, 6, [event(6, 'message', { text: 'x' })], true],
    [
      'not when another member wrote the same',
      { after: 5, went: { text: 'x', sender: 'p' } },
      6,
      [event(6, 'message', { text: 'x', sender_id: 'q' })],
      false,
    ],
    ['not when it was refused for good', { refused: 'No' }, 6, [event(6, 'message', { text: 'x' })], false],
  ] as [string, Partial<QueuedMessage>, number, LogEvent[], boolean][])(
    '%s',
    (_name, fields, lastSeq, events, settled) => {
      const queue = [item('x', fields)];
      expect(settledSteers(queue, lastSeq, events)).toEqual(settled ? ['x'] : []);
      expect(pendingSends(queue, lastSeq, events)).toEqual(fields.send && !settled ? queue : []);
    },
  );
});

describe('of several items with the same words', () => {
  const unsure = (id: string, { text = 'go on' } = {}) => item(id, { text, after: 5, went: { text } });
  const goOn = (seq: number) => event(seq, 'message', { text: 'go on' });

  test('one leaves the queue for each event', () => {
    const left = withoutArrived([unsure('a'), unsure('b'), unsure('c')], 0, [goOn(6), goOn(7)]);
    expect(left.map(({ id }) => id)).toEqual(['c']);
    expect(withoutArrived(left, 0, [goOn(6), goOn(7)])).toBe(left);
    expect(withoutArrived(left, 0, [goOn(6), goOn(7), goOn(8)])).toEqual([]);
  });

  test('an earlier one does not pass for arrived because the hub took a later one', () => {
    const later = item('b', { text: 'go on ' });
    const queue = countTwin([unsure('a'), unsure('other', { text: 'stop' }), later], later, 6);
    const accepted = queue.map((each) => (each.id === 'b' ? { ...each, send: true as const, seq: 6 } : each));
    expect(settledSteers(accepted, 6, [goOn(6)])).toEqual(['b']);
    expect(settledSteers(accepted, 7, [goOn(6), goOn(7)])).toEqual(['a', 'b']);
  });

  test('one that waits in line counts none of those before it', () => {
    const inLine = item('b', { text: 'go on', after: 6, sending: true });
    const [left] = countTwin([inLine], item('a', { text: 'go on' }), 8);
    const gone = [{ ...left!, went: { text: 'go on' } }];
    expect(settledSteers(gone, 0, [goOn(6)])).toEqual([]);
    expect(settledSteers(gone, 0, [goOn(6), goOn(9)])).toEqual(['b']);
  });
});

test('a stop holds what waits, until the queue goes on', () => {
  const queue = [item('sent', { send: true }), item('held', { held: true }), item('next')];
  expect(nextToSend(queue)?.id).toBe('next');
  const stopped = holdAfterStop(queue);
  expect(stopped.map((each) => each.stopped)).toEqual([undefined, true, true]);
  expect(queueStopped(stopped)).toBe(true);
  expect(nextToSend(stopped)).toBeUndefined();
  expect(resumeAfterStop(stopped)).toStrictEqual(queue);
});
