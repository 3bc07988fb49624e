import { pass } from 'local-hub/testing/clock';
import { testPhone } from 'local-hub/testing/phone';

import { readEventsAfter } from '@/core/hub/threads/log';

import type { Shape } from './answer-shape';
import { readAnswer, readerOf } from './answer-shape';
import { api, unwrap } from './api';
import { pathOf } from './path-of';
import { CHANGE_DEADLINE_MS, COMPUTER_DEADLINE_MS, READ_DEADLINE_MS } from './send';

const { hub } = testPhone();
const hubFetch = globalThis.fetch;

afterEach(() => {
  jest.useRealTimers();
  globalThis.fetch = hubFetch;
  hub.faults.clear();
});

describe('an answer is read by its type', () => {
  const variants: Shape = ['variants', 'kind', { file: { size: 'number' } }];

  test.each<[string, Shape, unknown, unknown]>([
    ['null for a list', ['list', 'text'], null, []],
    ['a missing record', { name: 'text', on: 'flag' }, undefined, { name: '', on: false }],
    ['a text for a number', 'number', '7', 0],
    ['an item of another type', ['list', { id: 'text' }], [null, {}], [{ id: '' }]],
    ['null where only absent is allowed', ['optional', 'text'], null, undefined],
    ['absent where only null is allowed', ['nullable', 'text'], undefined, null],
    ['null where it is allowed', ['nullish', 'text'], null, null],
    ['the values of a map', ['map', ['list', 'text']], { a: null }, { a: [] }],
    ['a known kind', variants, { kind: 'file' }, { kind: 'file', size: 0 }],
    ['an unknown kind', variants, { kind: 'new', more: 1 }, { kind: 'new', more: 1 }],
  ])('%s', (_name, shape, field, read) => {
    expect(readerOf({ field: shape }).read({ field })).toEqual({ field: read });
  });

  test('a sound one is not copied', () => {
    const list = [{ id: 'a' }];
    expect(readerOf(['list', { id: 'text' }]).read(list)).toBe(list);
  });

  test('every call is, down to its inner records', async () => {
    hub.faults.on('GET', { garble: (answer) => ({ ...(answer as object), user: null, threads: null }) });
    expect((await unwrap(api.GET('/me'))).user).toEqual({ id: '', name: '', email: '' });
    expect((await unwrap(api.GET('/threads'))).threads).toEqual([]);
  });

  test('what only has to be there stays as it came', async () => {
    globalThis.fetch = async () => Response.json({ threads: [{ attachments: 2 }] });
    const query = { view: 'inbox' } as const;
    const { threads } = await unwrap(api.GET('/mail/threads', { params: { query } }));
    expect(threads).toMatchObject([{ attachments: 2 }]);
  });

  test('a file without text has none, though a folder could have come too', async () => {
    globalThis.fetch = async () => Response.json({ text: null, size: 7, binary: true, too_large: false });
    const file = await unwrap(api.GET('/threads/{id}/files', pathOf('t')));
    expect(file).toStrictEqual({ size: 7, binary: true, too_large: false });
  });

  test.each(['', '<html>', 'null', '[]'])('the body %j in place of a record is an error', async (body) => {
    globalThis.fetch = async () => new Response(body);
    await expect(unwrap(api.GET('/threads'))).rejects.toMatchObject({ name: 'ApiError', code: 'unknown' });
  });
});

test.each([
  ['a read', READ_DEADLINE_MS, () => api.GET('/me')],
  ['a change', CHANGE_DEADLINE_MS, () => api.POST('/notices/read')],
  ['a setting, sent twice,', 15_500 + CHANGE_DEADLINE_MS, () => api.PUT('/me/name', { body: { name: 'Mara' } })],
  ['a push', COMPUTER_DEADLINE_MS, () => api.POST('/threads/{id}/push', pathOf('t'))],
])('%s without an answer is given up', async (_name, deadline, call) => {
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  let signal: AbortSignal | null | undefined;
  globalThis.fetch = (_request, init) => new Promise(() => (signal = init?.signal));
  const failed = jest.fn();
  unwrap<unknown>(call()).catch(failed);
  await pass(deadline - 1000);
  expect(failed).not.toHaveBeenCalled();
  await pass(2000);
  expect(failed).toHaveBeenCalledWith(expect.objectContaining({ status: 0, code: 'network' }));
  expect(signal?.aborted).toBe(true);
});

test('an answer that has begun is waited for, though it comes slowly', async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  const slow = Response.json({ threads: [] });
  const text = () =>
    new Promise<string>((resolve) => setTimeout(() => resolve('{"threads":[]}'), 2 * READ_DEADLINE_MS));
  globalThis.fetch = async () => Object.defineProperty(slow, 'text', { value: text });
  const read = unwrap(api.GET('/threads'));
  await pass(2 * READ_DEADLINE_MS + 1000);
  expect(await read).toEqual({ threads: [] });
});

test('pages of events that lead no further are not asked for again', async () => {
  hub.faults.on('GET', { garble: () => ({ events: [{ seq: 5 }], has_more: true }) });
  expect((await readEventsAfter('t-tidewater-1', 4)).length).toBeLessThan(3);
});

test.each(['', '.', '..'])('the id %j leads to no other call', async (id) => {
  globalThis.fetch = jest.fn();
  await expect(unwrap(api.DELETE('/me/push-devices/{id}', pathOf(id)))).rejects.toMatchObject({ status: 400 });
  expect(globalThis.fetch).not.toHaveBeenCalled();
});

test('an answer that was mended is told once for each field, and a sound one never', () => {
  const info = jest.spyOn(console, 'info').mockImplementation(() => {});
  readAnswer('GET /companies', { companies: [] });
  expect(info).not.toHaveBeenCalled();
  for (const _ of [1, 2]) readAnswer('GET /companies', { companies: 'none' });
  expect(info.mock.calls).toEqual([['GET /companies: the hub\'s answer was mended at "companies"']]);
});
