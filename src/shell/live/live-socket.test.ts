import { onlineManager } from '@tanstack/react-query';
import type { AppStateStatus } from 'react-native';
import { AppState } from 'react-native';

import { setConnection } from '@/core/hub/client/connection';
import { createQueryClient } from '@/core/hub/query-client';
import { queryKeys } from '@/core/hub/query-keys';
import { expectNews } from '@/core/hub/reads/lost-hub';
import { threadKeys } from '@/core/hub/threads/queries';
import { typingQuery } from '@/data/chat/typing';
import { designKeys } from '@/data/designs/queries';
import { noticeKeys } from '@/data/notices/queries';

import { CLOSE_COMPANY_CHANGED, CLOSE_SESSION_ENDED, connectLive, liveAddress } from './live-socket';
import { backoffDelay } from './steady-socket';

const listen = jest.spyOn(AppState, 'addEventListener');
const turn = (state: AppStateStatus) => {
  AppState.currentState = state;
  listen.mock.calls.at(-1)![1](state);
};

const sockets: FakeSocket[] = [];

class FakeSocket {
  closed = false;
  onopen = () => {};
  onmessage = (_message: { data: unknown }) => {};
  onclose = (_close: { code: number }) => {};

  constructor(
    readonly address: string,
    _protocols: undefined,
    readonly options: object,
  ) {
    sockets.push(this);
  }

  close() {
    this.closed = true;
  }
  drop(code = 1006) {
    this.onclose({ code });
  }
  say(message: unknown) {
    this.onmessage({ data: JSON.stringify(message) });
  }
}
globalThis.WebSocket = FakeSocket as unknown as typeof WebSocket;

const last = () => sockets.at(-1)!;
const client = createQueryClient();
const handlers = { onThreadState: jest.fn(), onSignedOut: jest.fn(), onCompanyChanged: jest.fn() };
const HUB = 'https://hub.test';

const KEYS = {
  threads: threadKeys.threadList(),
  copy: threadKeys.diff('t', 'branch'),
  messages: queryKeys.messageList('c'),
  notices: noticeKeys.list(false),
  design: designKeys.design('d'),
  me: queryKeys.me,
};
const stale = () =>
  Object.entries(KEYS).flatMap(([name, key]) => (client.getQueryState(key)?.isInvalidated ? [name] : []));
const fill = () =>
  Object.values(KEYS).forEach((key) =>
    client.setQueryData(key, key === queryKeys.me ? { person_id: 'p', workspace: {} } : []),
  );

let disconnect: () => void;

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  sockets.length = 0;
  setConnection({ hub: HUB, token: 'secret' });
  fill();
  disconnect = connectLive(client, HUB, 'secret', handlers);
});
afterEach(() => {
  disconnect();
  client.clear();
});

test('it opens with the session, and reads again only what nothing else keeps current', () => {
  expect(last()).toMatchObject({
    address: 'wss://hub.test/api/v1/live',
    options: { headers: { Cookie: 'orvane_session=secret' } },
  });
  expect(liveAddress('http://hub', '/x')).toBe('ws://hub/x');
  last().onopen();
  expect(stale()).toEqual(['threads', 'messages', 'notices']);
});

test('it comes back after each drop, later and later, and reads everything again', () => {
  let late: AbortSignal | undefined;
  const queryFn = ({ signal }: { signal: AbortSignal }) => new Promise(() => (late ??= signal));
  void client.prefetchQuery({ queryKey: queryKeys.message('c', 'm'), queryFn });
  const waits = [1, 2, 4, 8, 16, 30, 30].map((seconds) => seconds * 1000);
  for (const [tries, wait] of waits.entries()) {
    last().drop();
    jest.advanceTimersByTime(wait - 1);
    expect(sockets).toHaveLength(tries + 1);
    jest.advanceTimersByTime(1);
    expect(sockets).toHaveLength(tries + 2);
  }
  // Thousands of tries must not begin anew.
  expect(backoffDelay(5000)).toBe(30_000);

  last().onopen();
  expect(late?.aborted).toBe(true);
  expect(stale()).toEqual(Object.keys(KEYS));
  fill();
  jest.advanceTimersByTime(5000);
  last().drop();
  jest.advanceTimersByTime(1000);
  expect(sockets).toHaveLength(waits.length + 2);
  last().onopen();
  expect(stale()).toEqual(Object.keys(KEYS));
});

test('a handshake that nobody answers is given up, and another socket tried', () => {
  jest.advanceTimersByTime(16_000);
  expect(sockets.map(({ closed }) => closed)).toEqual([true, false]);
  // On a phone the first one opens all the same.
  sockets[0]!.onopen();
  last().onopen();
  jest.advanceTimersByTime(20_000);
  expect(sockets).toHaveLength(2);
});

test('a socket that does not tell of a change which the hub has answered is dead, so another one takes its place', () => {
  last().onopen();
  fill();
  expectNews();
  last().say({ type: 'unknown' });
  expectNews();
  jest.advanceTimersByTime(3000);
  expect(sockets).toHaveLength(1);
  expectNews();
  jest.advanceTimersByTime(3000);
  expect(sockets.map(({ closed }) => closed)).toEqual([true, false]);
  last().onopen();
  expect(stale()).toEqual(Object.keys(KEYS));
});

test('where each socket is let in and dropped at once, they too come later and later', () => {
  for (const seconds of [1, 2, 4]) {
    const before = sockets.length;
    last().onopen();
    last().drop();
    // What the screens read is answered, but says nothing of sockets.
    void client.fetchQuery({ queryKey: ['read', seconds], queryFn: () => 1 });
    jest.advanceTimersByTime(seconds * 1000 - 1);
    expect(sockets).toHaveLength(before);
    jest.advanceTimersByTime(1);
    expect(sockets).toHaveLength(before + 1);
  }
});

test.each([
  [CLOSE_SESSION_ENDED, handlers.onSignedOut],
  [CLOSE_COMPANY_CHANGED, handlers.onCompanyChanged],
])('the code %d ends it', (code, told) => {
  last().onopen();
  last().drop(code);
  expectNews();
  jest.advanceTimersByTime(60_000);
  expect(told).toHaveBeenCalledTimes(1);
  expect(sockets).toHaveLength(1);
});

test('once ended from here it stays so, whatever its socket still does', () => {
  const socket = last();
  disconnect();
  // On a phone a socket that is connecting cannot be closed, and opens later.
  socket.closed = false;
  socket.onopen();
  expect(socket.closed).toBe(true);
  socket.say({ type: 'notice.changed' });
  socket.drop(CLOSE_SESSION_ENDED);
  jest.runAllTimers();
  expect(stale()).toEqual([]);
  expect(handlers.onSignedOut).not.toHaveBeenCalled();
  expect(sockets).toHaveLength(1);
});

test('ended while it waits to reconnect, it opens nothing', () => {
  last().drop();
  disconnect();
  jest.runAllTimers();
  expect(sockets).toHaveLength(1);
});

test.each([
  ['notices', { type: 'notice.changed', data: { id: 't' } }, ['notices']],
  ['a design', { type: 'design.updated', data: { id: 'd' } }, ['design']],
  ['a session', { type: 'thread.updated', data: { id: 't' } }, ['copy']],
  ['a word in another message', { type: 'member.changed', data: { id: 'notice.changed design.' } }, ['me']],
  ['no type', { data: { id: 't' } }, []],
  ['a list', [], []],
])('a message about %s reaches its data and no other', (_name, message, changed) => {
  last().say(message);
  last().onmessage({ data: new ArrayBuffer(2) });
  expect(stale()).toEqual(changed);
});

test('a session’s state and a typing person are told of', () => {
  last().say({ type: 'thread.updated', data: { id: 't', state: 'idle' } });
  expect(handlers.onThreadState).toHaveBeenCalledWith('t', 'idle');
  expect(stale()).toEqual(['copy']);
  last().say({ type: 'channel.typing', data: { id: 'c', user_id: 'u' } });
  expect(client.getQueryData(typingQuery('c').queryKey)).toHaveProperty('u');
});

test('what comes for another account is thrown away', () => {
  setConnection({ hub: HUB, token: 'another' });
  last().say({ type: 'notice.changed' });
  expect(stale()).toEqual([]);
  setConnection({ hub: HUB, token: null });
  last().say({ type: 'notice.changed' });
  expect(stale()).toEqual(['notices']);
});

test.each([
  ['the network is back', 0, () => [false, true].forEach((online) => onlineManager.setOnline(online))],
  ['the app comes to the front', 0, () => turn('active')],
  ['a read comes through', 1000, () => client.prefetchQuery({ queryKey: ['read'], queryFn: () => 1 })],
])('after many tries it does not wait once %s', async (_name, wait, happens) => {
  for (let tries = 0; tries < 6; tries++) {
    last().drop();
    jest.advanceTimersByTime(30_000);
  }
  last().drop();
  const before = sockets.length;
  await happens();
  jest.advanceTimersByTime(wait);
  expect(sockets).toHaveLength(before + 1);
});

test.each([
  [2000, 1],
  [8 * 3_600_000, 2],
])('after %i ms in the background it is at socket %i', (away, count) => {
  last().onopen();
  turn('background');
  jest.advanceTimersByTime(away);
  fill();
  turn('active');
  expect(sockets.map(({ closed }) => closed)).toEqual(count === 1 ? [false] : [true, false]);
  last().onopen();
  expect(stale().includes('me')).toBe(count === 2);
});
