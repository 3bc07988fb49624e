import type { Thread } from '@/core/session/thread';

import { NOTIFY_EVENTS } from './notify-choices';
import { eventOfNotice, noticeFor, parseThreadUpdate, SessionWatch } from './session-watch';

const NEEDS = 'Needs you: the agent is asking something.';

test.each([
  ['working', 'idle', 'Finished its turn.'],
  ['starting', 'idle', 'Finished its turn.'],
  ['working', 'failed', 'Stopped with an error.'],
  ['idle', 'waiting', NEEDS],
  [undefined, 'waiting', NEEDS],
  ['waiting', 'waiting', undefined],
  ['waiting', 'idle', undefined],
  ['idle', 'failed', undefined],
  ['offline', 'idle', undefined],
  [undefined, 'idle', undefined],
  ['working', 'offline', undefined],
])('from %s to %s: %s', (before, after, body) => expect(noticeFor(before, after, 'Tides')?.body).toBe(body));

test('a notice is about one of the kinds that people choose from', () => {
  const bodies = [NEEDS, 'Finished its turn.', 'Stopped with an error.'];
  expect(bodies.map(eventOfNotice)).toEqual(NOTIFY_EVENTS);
});

test('the session in view gives no notice, and what it does there still counts', () => {
  const watch = new SessionWatch();
  watch.learn([{ id: 't', state: 'working', title: ' Tides ' } as Thread]);
  watch.viewing = 't';
  expect(watch.changed('t', 'idle')).toBeNull();
  watch.viewing = null;
  expect(watch.changed('t', 'idle')).toBeNull();
  expect(watch.changed('t', 'waiting')).toEqual({ title: 'Tides', body: NEEDS });
  watch.learn([]);
  watch.changed('t', 'working');
  expect(watch.changed('t', 'idle')?.title).toBe('Tides');
  expect(watch.changed('unknown', 'waiting')?.title).toBe('A session');
});

test.each([
  [
    { type: 'thread.updated', data: { id: 't', state: 'idle' } },
    { id: 't', state: 'idle' },
  ],
  [{ type: 'thread.updated', data: { id: 't' } }, null],
  [{ type: 'thread.plan', data: { id: 't', state: 'idle' } }, null],
])('%j tells of %j', (message, update) => expect(parseThreadUpdate(JSON.stringify(message))).toEqual(update));
