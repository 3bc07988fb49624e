/*
 * Tests the live connection to a computer's devices without a network: when it reconnects or gives
 * up, what it sends again, and how it sorts incoming data. `connect` hands `connectDevices` a
 * factory of fake sockets and records statuses and callbacks. The tests then play the server by
 * calling the handlers of the newest socket, and fake timers stand in for the waits. The last two
 * tables check the message reader and the path builder by themselves.
 */
import { onlineManager } from '@tanstack/react-query';

import { connectDevices } from './connect-devices';
import { machineDevicesPath, readHubMessage } from './protocol';

function connect() {
  const sockets: ReturnType<typeof fakeSocket>[] = [];
  const statuses: string[] = [];
  const heard = { devices: jest.fn(), screen: jest.fn(), frameBytes: jest.fn(), video: jest.fn() };
  // `push` returns the new length, so one less is the index of the socket just made.
  const link = connectDevices(() => sockets[sockets.push(fakeSocket()) - 1] as unknown as WebSocket, {
    ...heard,
    status: (state, reason) => statuses.push(reason ? `${state}: ${reason}` : state),
    shotBase64: jest.fn(),
    problem: jest.fn(),
  });
  return { link, sockets, statuses, heard, last: () => sockets.at(-1)! };
}

/**
 * Starts as connecting (0). `close` only records the call and fires no `onclose`, so a test that
 * needs that event calls it itself.
 */
function fakeSocket() {
  const socket = {
    readyState: 0,
    sent: [] as unknown[],
    send: (text: string) => socket.sent.push(JSON.parse(text)),
    close: jest.fn(),
    onopen() {},
    onmessage(_event: { data: unknown }) {},
    onclose(_event: { code: number; reason: string }) {},
    opens() {
      // Set before the handler runs, so that a send from within `onopen` finds the socket open
      // (1).
      socket.readyState = 1;
      socket.onopen();
    },
  };
  return socket;
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('what is sent before the socket is open is lost, but every socket asks for the last device', () => {
  const { link, last } = connect();
  link.watch('a');
  link.text('lost');
  last().opens();
  link.watch('');
  expect(last().sent).toEqual([
    { type: 'watch', id: 'a' },
    { type: 'watch', id: '' },
  ]);
  // The empty id was sent but is not remembered: the next socket, after the first wait of 1000 ms,
  // asks for "a" again.
  last().onclose({ code: 1006, reason: '' });
  jest.advanceTimersByTime(1000);
  last().opens();
  expect(last().sent).toEqual([{ type: 'watch', id: 'a' }]);
});

// The last column counts the sockets after a minute: 2 means it tried again, 1 that it gave up. A
// reason sent with 4429 is told as it is, and an empty one gets words by its code, but the text
// that came with 1006 is replaced.
test.each([
  [1006, 'Connection refused', 'reconnecting: The connection to the computer ended.', 2],
  [4429, 'Four are watching.', 'reconnecting: Four are watching.', 2],
  [4503, '', 'reconnecting: The computer is offline.', 2],
  [4404, '', 'ended: This session is not here any more.', 1],
  [4401, '', 'ended: You were signed out.', 1],
])('a close with %i and %j', (code, reason, told, tries) => {
  const { last, statuses, sockets } = connect();
  last().onclose({ code, reason });
  expect(statuses.at(-1)).toBe(told);
  jest.advanceTimersByTime(60_000);
  expect(sockets).toHaveLength(tries);
});

test('from the third failure on it says "ended" and goes on trying, ever more slowly; a retry does not wait', () => {
  const { link, last, statuses, sockets } = connect();
  // Each round fails the newest socket, notes the status, then jumps to the next timer; the
  // clock's difference is the wait in seconds.
  const tries = Array.from({ length: 7 }, () => {
    last().onclose({ code: 4503, reason: 'No.' });
    const [told, at] = [statuses.at(-1), Date.now()];
    jest.advanceTimersToNextTimer();
    return `${told} ${(Date.now() - at) / 1000}`;
  });
  // The waits double up to a limit of 30 seconds, which cuts the sixth from 32. Those of 1 and 2
  // seconds belong to the first two failures, still told as "reconnecting".
  expect(tries).toEqual([1, 2, 4, 8, 16, 30, 30].map((wait) => `${wait < 4 ? 'reconnecting' : 'ended'}: No. ${wait}`));

  // The eighth socket is still connecting, so this retry opens none. The one after the next close
  // opens the ninth at once, and the minute that follows shows that no waiting timer adds a tenth.
  link.retry();
  expect(sockets).toHaveLength(8);
  last().onclose({ code: 4503, reason: '' });
  link.retry();
  expect(statuses.at(-1)).toBe('connecting');
  jest.advanceTimersByTime(60_000);
  expect(sockets).toHaveLength(9);
});

test('a socket that opens after the connection was closed is closed again, unheard', () => {
  const { link, last, statuses, heard } = connect();
  link.watch('a');
  link.close();
  // Forgets any call made by `link.close()`, so that the single close counted below comes from
  // what happens afterwards.
  last().close.mockClear();
  last().opens();
  last().onmessage({ data: '{"type":"devices"}' });
  last().onclose({ code: 1000, reason: '' });
  expect(last().close).toHaveBeenCalledTimes(1);
  expect([last().sent, statuses, heard.devices.mock.calls, jest.getTimerCount()]).toEqual([[], ['connecting'], [], 0]);
});

test('another network gets a socket of its own, which asks for the device again', () => {
  const { link, last, sockets } = connect();
  link.watch('a');
  last().opens();
  // Goes offline first because `onlineManager` tells its listeners only of changes; ending with
  // true leaves this shared object online for the other tests.
  [false, true].forEach((online) => onlineManager.setOnline(online));
  expect(sockets[0]!.close).toHaveBeenCalled();
  last().opens();
  expect([sockets.length, last().sent]).toEqual([2, [{ type: 'watch', id: 'a' }]]);
  link.close();
});

test('bytes are pictures, but for while a screen says that they are video', () => {
  const { last, heard } = connect();
  const screen = (codec?: string) => JSON.stringify({ type: 'screen', id: 'a', width: 1, height: 1, codec });
  const bytes = (...values: number[]) => new Uint8Array(values).buffer;
  // Bytes 1 and 3 arrive while no codec is named and pass unchanged. Under "h264" the first byte
  // is cut off: 75 passes the rest on with true, while the message that starts with 9 reaches
  // neither callback.
  for (const data of [bytes(1), screen('h264'), bytes(75, 2), bytes(9, 9), screen(), bytes(3)])
    last().onmessage({ data });
  expect(heard.frameBytes.mock.calls).toEqual([[Uint8Array.of(1)], [Uint8Array.of(3)]]);
  expect(heard.video.mock.calls).toEqual([[Uint8Array.of(2), true]]);
});

// Bad input never throws. A turn of 5 wraps to 1 and one that is no number becomes 0, but a screen
// without a numeric width is dropped whole. A device list loses only its unusable entries, and a
// `mine` of 1 does not count as true.
test.each([
  ['{"type":"screen","id":"a","width":1,"height":2,"turn":5}', expect.objectContaining({ turn: 1 })],
  ['{"type":"screen","id":"a","width":1,"height":2,"turn":"1"}', expect.objectContaining({ turn: 0 })],
  ['{"type":"screen","id":"a","width":"1","height":2}', undefined],
  ['{"type":"devices","devices":[{"id":"a"},null],"computer":7}', { type: 'devices', devices: [], computer: '' }],
  ['{"type":"holder","id":"a","holder":{"name":"P"},"mine":1}', { type: 'holder', id: 'a', holder: null, mine: false }],
  ['{"type":"busy","id":"a"}', undefined],
  ['{"type":"tool"}', undefined],
  ['null', undefined],
  ['{', undefined],
])('reads %s', (text, message) => expect(readHubMessage(text)).toEqual(message));

// An empty part is left out of the query, and with both empty the question mark goes too.
test.each([
  ['t 1', 'd&', '?thread=t+1&device=d%26'],
  ['', 'd', '?device=d'],
  ['', '', ''],
])('the path for the session %j and the device %j', (thread, device, query) =>
  expect(machineDevicesPath('m', thread, device)).toBe(`/api/v1/machines/m/devices/live${query}`),
);
