import type { PushData } from './notification-routes';
import { dataOf, Opener, pathFor } from './notification-routes';

const notification = (data: object, trigger: object | null = null, identifier = 'n-1', date = 1) => ({
  date,
  request: { identifier, content: { data }, trigger },
});
const push = (fields: object) => ({ type: 'push', ...fields });
const SESSION = { kind: 'session', thread_id: 't-1' };
const CHAT = { kind: 'chat', channel_id: 'c-1' };

test.each<[data: unknown, path: string | null]>([
  [SESSION, '/session/t-1'],
  [CHAT, '/chat/c-1'],
  [{ kind: 'issue', project_id: 'p', issue_id: 'i' }, '/issue/p/i'],
  [{ kind: 'issue', issue_id: 'i' }, null],
  [{ kind: 'calendar' }, '/calendar'],
  [{ kind: 'device', machine_id: 'm' }, '/vitals/m'],
  [{ threadId: 't-2' }, '/session/t-2'],
  [{ kind: 'party', threadId: 't-2' }, null],
  [{ kind: 'session', thread_id: 'x'.repeat(64) }, `/session/${'x'.repeat(64)}`],
  [{ kind: 'session', thread_id: 'x'.repeat(65) }, null],
  [{ kind: 'session', thread_id: '../vault' }, null],
  [{ kind: 'session', thread_id: 'a_b' }, null],
  [{ kind: 'session', thread_id: 'a\n' }, null],
  [{ kind: 'session', thread_id: ['t'] }, null],
  [null, null],
])('%j opens %s', (data, path) => expect(pathFor(data as PushData | null)).toBe(path));

test.each([
  ['its content', notification(CHAT, push({ payload: { body: SESSION } })), CHAT],
  ['the body of a push', notification({}, push({ payload: { body: SESSION, aps: {} } })), SESSION],
  ['the push itself', notification({}, push({ payload: { ...SESSION, body: 'Done' } })), { ...SESSION, body: 'Done' }],
  ['the remote message', notification({}, push({ remoteMessage: { data: SESSION } })), SESSION],
  ['nowhere, without a push', notification({}, { type: 'date', payload: SESSION }), null],
  ['nowhere, without anything', undefined, null],
])('the data of a notification is found in %s', (_name, from, data) => expect(dataOf(from)).toEqual(data));

test('each notification opens once, and one without a name each time', () => {
  const opener = new Opener();
  const tap = (...args: Parameters<typeof notification>) =>
    pathFor(opener.tapped({ notification: notification(...args) }));
  expect(tap(SESSION)).toBe('/session/t-1');
  expect(tap(SESSION)).toBeNull();
  expect(tap(SESSION, null, 'n-1', 2)).toBe('/session/t-1');
  expect(tap({ kind: 'party' }, null, 'n-2')).toBeNull();
  expect(tap(CHAT, null, 'n-2')).toBeNull();
  expect(tap(CHAT, null, '')).toBe('/chat/c-1');
  expect(tap(CHAT, null, '')).toBe('/chat/c-1');
  expect(opener.tapped(null)).toBeNull();
});
