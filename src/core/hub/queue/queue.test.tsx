import { act, cleanup, render, renderHook, waitFor } from '@testing-library/react-native';
import type { Fault } from 'local-hub/faults';
import { pass } from 'local-hub/testing/clock';
import { testPhone } from 'local-hub/testing/phone';

import { ApiError } from '@/core/hub/client/api-error';
import { connection, setConnection } from '@/core/hub/client/connection';
import { meQuery } from '@/core/hub/people/queries';
import { clearSessionData, startAfresh } from '@/core/hub/query-client';
import { useSendThreadMessage } from '@/core/hub/threads/changes';
import { parseThreadEvent } from '@/core/hub/threads/live-events';
import { threadLogQuery } from '@/core/hub/threads/log';
import { sendThreadMessage } from '@/core/hub/threads/messages';
import { threadKeys, threadQuery } from '@/core/hub/threads/queries';
import { applyThreadEvent } from '@/core/hub/threads/web-page/live-events';
import { KIND } from '@/core/session/log/log-event';
import { takeQuotes } from '@/core/session/pending/pending-quotes';
import { addQuote } from '@/core/session/web-page/pending-quotes';
import { textOf } from '@/lib/wire-data';
import * as documents from '@/platform/documents';

import { QueueDrain } from './queue-drain';
import { phoneQueueFile } from './queue-file';
import { steerQueued } from './send-queued';
import { queueOf, threadQueue } from './thread-queue';

const { hub, client, session, wrapper } = testPhone();
const { deleteDocument, readDocument, writeDocument } = documents;
const FILE = 'orvane-queues-p-mara.json';
const { threads, logs } = hub.companies[0]!;
/** Sessions that are done, one for each test. */
const idle = threads.filter(({ state, last_seq }) => state === 'idle' && last_seq < 200).map(({ id }) => id);

function nextSession() {
  const id = idle.pop()!;
  const before = messagesIn(id).length;
  return {
    id,
    queue: threadQueue(client, id),
    /** The messages that were sent to the session in this test. */
    sent: () => messagesIn(id).slice(before),
    waiting: () => queueOf(client, id).map(({ text }) => text),
    inFile: () => phoneQueueFile.read('p-mara')[id]?.map(({ text }) => text),
  };
}
const messagesIn = (id: string) =>
  logs
    .get(id)
    .filter(({ kind }) => kind === KIND.message)
    .map(({ data }) => data.text);

const openApp = () =>
  render(<QueueDrain />, {
    wrapper,
  });

const loadMe = () => client.fetchQuery(meQuery);

/** No live socket tells the phone what has arrived. */
let deaf = false;
function hear(text: string) {
  if (deaf) return;
  const event = parseThreadEvent(text);
  if (event) applyThreadEvent(client, event);
  else void client.invalidateQueries({ queryKey: threadKeys.threads });
}
hub.connect({ send: (text) => void setTimeout(() => hear(text), 0), close() {} }, session.token);

afterEach(() => {
  deaf = false;
  cleanup();
  hub.faults.clear();
  client.clear();
});

test('messages go one a turn, in order, with their files and quotes, though the first answer hangs', async () => {
  const { id, queue, sent, waiting } = nextSession();
  const answers = [{ late: 100_000 }];
  hub.faults.follow((call) => (call.startsWith('POST') ? answers.shift() : undefined));
  openApp();
  addQuote(id, { text: 'this', fromSeq: 1, start: 0, end: 4, prefix: '', suffix: '' });
  act(() => {
    queue.add('one', ['file-quay']);
    queue.add('two');
    queue.add('three');
  });
  await waitFor(() => expect(waiting()).toEqual([]));
  expect(sent()).toEqual(['one', 'two', 'three']);
  const first = logs.get(id).find(({ data }) => data.text === 'one');
  expect(first?.data).toMatchObject({ quotes: [{ text: 'this' }], attachments: [{ id: 'file-quay' }] });
  expect(readDocument(FILE)).toBe('{}');
});

test('a message goes once the hub answers again, though nothing else asks for its session', async () => {
  const { id, queue, sent } = nextSession();
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  hub.faults.on(`GET /threads/${id}`, { status: 503 });
  openApp();
  act(() => void queue.add('one'));
  for (let second = 0; second < 25; second++) {
    if (second === 8) {
      expect([sent(), client.getQueryState(threadKeys.log(id))?.status]).toEqual([[], 'error']);
      hub.faults.clear();
    }
    await act(() => pass(1000));
  }
  jest.useRealTimers();
  expect(sent()).toEqual(['one']);
});

test.each(['answer', 'request'] as const)(
  'the same words go past the queue and through it, though the %s of the first is lost and nothing else asks for it',
  async (lose) => {
    const { id, queue, sent } = nextSession();
    await Promise.all([loadMe(), client.fetchQuery(threadQuery(id)), client.fetchQuery(threadLogQuery(client, id))]);
    openApp();
    const composer = renderHook(() => useSendThreadMessage(id), { wrapper });
    jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
    hub.faults.on('', { lose });
    act(() => composer.result.current.mutate({ text: 'go on' }));
    await act(() => pass(1000));
    hub.faults.clear();
    const before = sent();
    act(() => void queue.add('go on'));
    await act(() => pass(20_000));
    jest.useRealTimers();
    expect(sent()).toEqual([...before, 'go on']);
  },
);

test('words that are queued while nobody knows whether they have arrived go once', async () => {
  const { id, queue, sent, waiting } = nextSession();
  deaf = true;
  await Promise.all([loadMe(), client.fetchQuery(threadQuery(id)), client.fetchQuery(threadLogQuery(client, id))]);
  const { result } = renderHook(() => useSendThreadMessage(id), { wrapper });
  hub.faults.on('', { lose: 'answer' });
  await act(() => expect(result.current.mutateAsync({ text: 'go on' })).rejects.toThrow());
  queue.add('go on');
  hub.faults.clear();
  openApp();
  await waitFor(() => expect(waiting()).toEqual([]));
  expect(sent()).toEqual(['go on']);
});

describe('a message that could not be sent', () => {
  /** Fails the next message to a session, and only that one. */
  const failNext = (fault: Fault, call = 'messages') =>
    hub.faults.follow((name) => {
      if (!name.startsWith('POST') || !name.endsWith(call)) return undefined;
      hub.faults.clear();
      return fault;
    });

  test.each<[string, Fault]>([
    ['got lost', { lose: 'request' }],
    ['met a bad moment of the hub', { status: 503 }],
    ['came too soon after others', { status: 429 }],
  ])('goes again by itself when it %s', async (_name, fault) => {
    const { id, queue, sent } = nextSession();
    jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
    failNext(fault);
    openApp();
    act(() => void queue.add('one'));
    await act(() => pass(9000));
    expect([queueOf(client, id)[0]?.refused, sent()]).toEqual([expect.any(String), []]);
    await act(() => pass(3000));
    jest.useRealTimers();
    expect(sent()).toEqual(['one']);
  });

  test('stays first when it was refused, until the session has done something else or it is rewritten', async () => {
    const { id, queue, sent, waiting } = nextSession();
    failNext({ status: 400 });
    openApp();
    act(() => {
      queue.add('one');
      queue.add('two');
    });
    await waitFor(() => expect(queueOf(client, id)[0]?.refused).toBeTruthy());
    expect([sent(), waiting()]).toEqual([[], ['one', 'two']]);
    await sendThreadMessage(id, 'by hand');
    await waitFor(() => expect(waiting()).toEqual([]));
    expect(sent()).toEqual(['by hand', 'one', 'two']);

    failNext({ status: 400 });
    act(() => void queue.add('thre'));
    await waitFor(() => expect(queueOf(client, id)[0]?.refused).toBeTruthy());
    act(() => {
      const { id: item } = queueOf(client, id)[0]!;
      queue.beginEdit(item);
      queue.endEdit(item, 'three');
    });
    await waitFor(() => expect(sent()).toContain('three'));
  });

  test.each<[string, Fault]>([
    ['only its answer was lost', { lose: 'answer' }],
    ['a gateway gave up on it', { statusAfter: 504 }],
  ])('is not sent again when %s', async (_name, fault) => {
    const { queue, sent, waiting } = nextSession();
    failNext(fault);
    openApp();
    act(() => {
      queue.add('one');
      queue.add('two');
    });
    await waitFor(() => expect(waiting()).toEqual([]));
    expect(sent()).toEqual(['one', 'two']);
  });

  test('is not sent again either when the log on the phone begins after it', async () => {
    const { id } = threads.find(({ state, last_seq }) => state === 'idle' && last_seq > 500)!;
    const { seq, data } = logs.get(id).find(({ kind }) => kind === KIND.message)!;
    const queue = threadQueue(client, id);
    const text = textOf(data.text);
    client.setQueryData(threadKeys.queue(id), [{ ...queue.add(text), after: seq - 1, went: {} }]);
    queue.add('next');
    const before = messagesIn(id).length;
    openApp();
    await waitFor(() => expect(queueOf(client, id)).toEqual([]));
    expect(messagesIn(id).slice(before)).toEqual(['next']);
  });

  test('to the running turn is not sent again at its end', async () => {
    const { id, queue, sent, waiting } = nextSession();
    failNext({ lose: 'answer' }, 'steer');
    const { id: item } = queue.add('one');
    await client.fetchQuery(threadLogQuery(client, id));
    await steerQueued(client, id, item);
    expect(queueOf(client, id)[0]?.steerRefused).toBeTruthy();
    openApp();
    await waitFor(() => expect(waiting()).toEqual([]));
    expect(sent()).toEqual(['one']);
  });

  test('to the running turn still goes when the log does not show yet that the same words went before', async () => {
    const { id, queue, sent, waiting } = nextSession();
    deaf = true;
    await client.fetchQuery(threadLogQuery(client, id));
    await steerQueued(client, id, queue.add('go on').id);
    failNext({ lose: 'request' }, 'steer');
    await steerQueued(client, id, queue.add('go on').id);
    deaf = false;
    await client.refetchQueries({ queryKey: threadKeys.log(id) });
    openApp();
    await waitFor(() => expect(waiting()).toEqual([]));
    expect(sent()).toEqual(['go on', 'go on']);
  });
});

test('a stop holds the queue until the next message, and a held message lets others pass', async () => {
  const { id, queue, sent, waiting } = nextSession();
  const held = queue.add('held');
  const plain = queue.add('plain');
  client.setQueryData(threadKeys.queue(id), [{ ...held, held: true, stopped: true }, plain]);
  await Promise.all([client.fetchQuery(threadQuery(id)), client.fetchQuery(threadLogQuery(client, id))]);
  openApp();
  expect(queueOf(client, id).filter(({ sending }) => sending)).toEqual([]);
  act(() => void queue.add('next'));
  await waitFor(() => expect(sent()).toEqual(['plain', 'next']));
  act(() => queue.release(held.id));
  await waitFor(() => expect(waiting()).toEqual([]));
  expect(sent()).toEqual(['plain', 'next', 'held']);
});

test('a session that is not in this company is asked for once', async () => {
  let calls = 0;
  hub.faults.follow((call) => void (call.startsWith('GET /threads/elsewhere') && (calls += 1)));
  threadQueue(client, 'elsewhere').add('one');
  openApp();
  await waitFor(() =>
    expect(client.getQueryState(threadKeys.thread('elsewhere'))?.error).toMatchObject({ status: 404 }),
  );
  const before = calls;
  await act(() => client.invalidateQueries({ queryKey: threadKeys.threads }));
  expect(calls).toBe(before);
});

describe('a full phone', () => {
  const fill = () =>
    jest.spyOn(documents, 'writeDocument').mockImplementation(() => {
      throw new Error('No space left on device');
    });
  afterEach(() => jest.restoreAllMocks());

  test('takes no message, and gives back what went into it', async () => {
    const { id, queue, waiting } = nextSession();
    await loadMe();
    queue.add('one');
    addQuote(id, { text: 'this', fromSeq: 1, start: 0, end: 4, prefix: '', suffix: '' });
    fill();
    expect(() => queue.add('two')).toThrow('may be full');
    expect([waiting(), takeQuotes(id).length]).toEqual([['one'], 1]);
  });

  test('takes none in another company either, before the hub has named the person there', async () => {
    const { queue } = nextSession();
    await loadMe();
    queue.add('one');
    startAfresh(client);
    fill();
    expect(() => queue.add('two')).toThrow('may be full');
  });

  test('knows what became of its messages although the cache was emptied before there was room', async () => {
    const id = 'any';
    const queue = threadQueue(client, id);
    await loadMe();
    const item = queue.add('one');
    client.setQueryData(threadKeys.queue(id), [{ ...item, after: 1, went: {} }]);
    const full = fill();
    queue.settle(2, [{ seq: 2, at: '', kind: KIND.message, data: { text: 'one' } }]);
    startAfresh(client);
    full.mockRestore();
    await loadMe();
    expect(queueOf(client, id)).toEqual([]);
  });

  test('sends nothing that would go again after a restart, and says why', async () => {
    const { id, queue, sent, waiting } = nextSession();
    await loadMe();
    queue.add('one');
    const full = fill();
    openApp();
    await waitFor(() => expect(queueOf(client, id)[0]?.refused).toContain('may be full'));
    expect(sent()).toEqual([]);
    full.mockRestore();
    act(() => queue.retry());
    await waitFor(() => expect(waiting()).toEqual([]));
    expect(sent()).toEqual(['one']);
  });
});

describe('the file of an account', () => {
  test('is not written when it is only read', async () => {
    const { id, waiting } = nextSession();
    const text = ` ${JSON.stringify({ [id]: [{ id: 'q', text: 'one' }] })}`;
    writeDocument(FILE, text);
    await loadMe();
    expect([waiting(), readDocument(FILE)]).toEqual([['one'], text]);
  });

  test('gives the queues back after the cache was emptied', async () => {
    const { queue, waiting, inFile } = nextSession();
    await loadMe();
    const item = queue.add('one');
    queue.take(item.id);
    clearSessionData(client);
    queue.refuse(item, new ApiError(0, 'network', 'Too late'));
    queue.retry();
    expect([waiting(), inFile()]).toEqual([[], ['one']]);
    queue.add('two');
    expect([waiting(), inFile()]).toEqual([
      ['one', 'two'],
      ['one', 'two'],
    ]);
  });

  test('is left alone until the hub has said who is signed in', async () => {
    const { queue, waiting, inFile } = nextSession();
    await loadMe();
    queue.add('one');
    clearSessionData(client);
    setConnection({ ...connection(), token: hub.startSession('p-jonas').token });
    queue.add('of Jonas');
    await loadMe();
    expect([waiting(), inFile()]).toEqual([['of Jonas'], ['one']]);
    clearSessionData(client);
    setConnection({ ...connection(), token: hub.startSession('p-mara').token });
    queue.add('two');
    expect(inFile()).toEqual(['one']);
    await loadMe();
    expect(waiting()).toEqual(['one', 'two']);
  });

  test('is taken over from the time of a single account', async () => {
    const { id, waiting, inFile } = nextSession();
    deleteDocument(FILE);
    writeDocument('orvane-queues.json', JSON.stringify({ [id]: [{ id: 'q', text: 'old' }] }));
    await loadMe();
    expect([waiting(), inFile(), readDocument('orvane-queues.json')]).toEqual([['old'], ['old'], null]);
  });

  test.each([
    ['{', {}],
    ['[1]', {}],
    [
      '{"a":[{"id":"1","text":"x","sending":true}],"b":[],"c":[{"text":"x"}],"d":7}',
      { a: [{ id: '1', text: 'x', held: true }] },
    ],
  ])('holding %s gives what is whole', (text, queues) => {
    writeDocument(FILE, text);
    expect(phoneQueueFile.read('p-mara')).toEqual(queues);
  });
});
