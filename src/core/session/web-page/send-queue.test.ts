/*
 * Puts a queue of one message and a single logged event through both functions, since what has
 * settled must also leave the pending sends.
 */
import type { LogEvent } from '../log/log-event';
import { event } from '../log/test-event';
import type { QueuedMessage } from '../send-queue';
import { pendingSends, settledSteers } from './send-queue';

/**
 * Only an event numbered above 5 can settle these.
 */
const sent = { send: true, sending: true, after: 5 } as const;
const steered = { steer: true, sending: true, after: 5 } as const;

// The row with seq 7 is judged by the last number, 6, and not by the event.
test.each<[string, Partial<QueuedMessage>, LogEvent, boolean]>([
  ['a message, by its event', sent, event(6, 'message'), true],
  ['no message by one from elsewhere', sent, event(6, 'message', { by: 'x' }), false],
  ['no message by an older one', sent, event(5, 'message'), false],
  ['no message before the session is as far as the hub said', { send: true, seq: 7 }, event(6, 'message'), false],
  ['a steer, by its event', steered, event(6, 'message', { steer: 's' }), true],
  ['no steer by a message', steered, event(6, 'message'), false],
  ['nothing that waits', { after: 5 }, event(6, 'message'), false],
])('the log settles %s', (_name, fields, logged, settled) => {
  const queue = [{ id: 'x', text: 'x', ...fields }];
  expect(settledSteers(queue, 6, [logged])).toEqual(settled ? ['x'] : []);
  // A steer is not listed here even while unsettled.
  expect(pendingSends(queue, 6, [logged])).toEqual(fields.send && !settled ? queue : []);
});
