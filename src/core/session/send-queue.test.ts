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
  withoutArrived,
} from './send-queue';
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
      'not for a message from elsewhere',
      { after: 5, went: {} },
      6,
      [event(6, 'message', { text: 'x', by: 'y' })],
      false,
    ],
    [
      'when it arrived though its answer was lost',
      { after: 5, went: {}, refused: 'No answer' },
      6,
      [event(6, 'message', { text: 'x' })],
      true,
    ],
    ['not for an older message', { after: 6, went: {} }, 6, [event(6, 'message', { text: 'x' })], false],
    [
      'not for the same text with a file',
      { after: 5, went: {} },
      6,
      [event(6, 'message', { text: 'x', ...files })],
      false,
    ],
    [
      'with its file',
      { after: 5, went: {}, attachments: ['f1'] },
      6,
      [event(6, 'message', { text: 'x', ...files })],
      true,
    ],
    ['not before it went', { after: 5, sending: true }, 6, [event(6, 'message', { text: 'x' })], false],
    ['though the hub trimmed it', { text: ' x\n', after: 5, went: {} }, 6, [event(6, 'message', { text: 'x' })], true],
    [
      'not when another member wrote the same',
      { after: 5, went: { sender: 'p' } },
      6,
      [event(6, 'message', { text: 'x', sender_id: 'q' })],
      false,
    ],
    ['not when it was refused for good', { refused: 'No' }, 6, [event(6, 'message', { text: 'x' })], false],
  ] as [string, Partial<QueuedMessage>, number, LogEvent[], boolean][])(
    '%s',
    (_name, fields, lastSeq, events, settled) => {
      const queue = [item('x', fields)];
      expect(withoutArrived(queue, lastSeq, events)).toEqual(settled ? [] : queue);
    },
  );
});

describe('of several items with the same words', () => {
  const unsure = (id: string, { text = 'go on' } = {}) => item(id, { text, after: 5, went: {} });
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
    expect(withoutArrived(accepted, 6, [goOn(6)]).map(({ id }) => id)).toEqual(['a', 'other']);
    expect(withoutArrived(accepted, 7, [goOn(6), goOn(7)]).map(({ id }) => id)).toEqual(['other']);
  });

  test.each([
    ['is on its way behind it', { after: 6, sending: true }],
    ['has to wait', {}],
  ])('one that %s does not pass for arrived because of the one before it', (_name, marks) => {
    const [left] = countTwin([item('b', { text: 'go on', ...marks })], item('a', { text: 'go on' }), 8);
    const gone = [{ ...left!, went: {} }];
    expect(withoutArrived(gone, 0, [goOn(6)])).toEqual(gone);
    expect(withoutArrived(gone, 0, [goOn(6), goOn(9)])).toEqual([]);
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
