import { act, renderHook } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import type { ApiError } from '@/core/hub/client/api-error';
import { KIND } from '@/core/session/log/log-event';
import { readQuotes } from '@/core/session/pending/pending-quotes';
import { addQuote } from '@/core/session/web-page/pending-quotes';

import { useSendThreadMessage, useStartThread, useSteerThread } from './changes';
import { threadLogQuery } from './log';
import { threadsQuery } from './queries';
import type { StartThreadBody } from './records';

const { hub, client, wrapper } = testPhone('p-mara');
const { threads, logs } = hub.companies[0]!;
const { id } = threads.find(({ state }) => state === 'idle')!;

/** The answer, or the status of the error. */
async function outcome<Call>(useChange: () => { mutateAsync(call: Call): Promise<unknown> }, call: Call) {
  const { result, unmount } = renderHook(useChange, { wrapper });
  const settled = await act(() => result.current.mutateAsync(call).catch((error: ApiError) => error.status));
  unmount();
  return settled;
}

let last = { seq: 0, threads: 0 };
beforeEach(async () => {
  client.clear();
  last = { seq: (await client.fetchQuery(threadLogQuery(client, id))).lastSeq, threads: threads.length };
  await client.fetchQuery(threadsQuery());
});
afterEach(() => hub.faults.clear());

describe('a message', () => {
  const arrived = () =>
    logs
      .get(id)
      .slice(last.seq)
      .flatMap(({ kind, data }) => (kind === KIND.message ? [data.text] : []));
  const send = (text: string, useSend = useSendThreadMessage) => outcome(() => useSend(id), { text });

  test('whose answer alone is lost has not failed, and has taken its quotes along', async () => {
    addQuote(id, { text: 'The valve sticks', fromSeq: 1, start: 0, end: 16, prefix: '', suffix: '' });
    hub.faults.on('POST', { lose: 'answer' });
    expect(await send('Check the pump')).toMatchObject({ id });
    expect(readQuotes(id)).toEqual([]);
    hub.faults.on('POST', { statusAfter: 504 });
    expect(await send('And the valve', useSteerThread)).toMatchObject({ id });
    expect(arrived()).toEqual(['Check the pump', 'And the valve']);
  });

  test.each(['answer', 'request'] as const)(
    'comes once with the next try, after the network took the %s',
    async (lose) => {
      hub.faults.on('', { lose });
      expect(await send('Go on')).toBe(0);
      expect(await send('Go on')).toBe(0);
      hub.faults.clear();
      await send('Go on');
      expect(arrived()).toEqual(['Go on']);
      // The same words once more are another message.
      await send('Go on');
      expect(arrived()).toEqual(['Go on', 'Go on']);
    },
  );

  test('goes although another one may have arrived, and a refusal is a failure', async () => {
    hub.faults.on('', { lose: 'answer' });
    expect(await send('Stop')).toBe(0);
    hub.faults.clear();
    await send('Stop it');
    await send('Stop');
    hub.faults.on('POST', { status: 409 });
    expect(await send('Go')).toBe(409);
    expect(arrived()).toEqual(['Stop', 'Stop it', 'Stop']);
  });
});

describe('a start', () => {
  const body: StartThreadBody = {
    machine_id: 'm-mara-laptop',
    project_id: 'harbour',
    scope: 'project',
    worktree: true,
    provider: 'claude',
    mode: 'auto',
    text: 'Count the gulls',
    also: [{ provider: 'claude', model: 'haiku' }],
  };
  const started = () => threads.length - last.threads;
  const start = (text: string, mode = 'auto') => outcome(useStartThread, { ...body, text, mode });

  test('whose answer alone is lost has not failed', async () => {
    hub.faults.on('POST', { lose: 'answer' });
    expect(await start('Count the gulls')).toMatchObject({ project_id: 'harbour', model: '' });
    expect(started()).toBe(2);
  });

  test.each(['answer', 'request'] as const)(
    'leaves one session for each model with the next try, in any mode, after the network took the %s',
    async (lose) => {
      hub.faults.on('', { lose });
      expect(await start(`Feed them, ${lose}`)).toBe(0);
      hub.faults.clear();
      await start(`Feed them, ${lose}`, 'ask');
      expect(started()).toBe(2);
      // The same words once more are another session.
      await start(`Feed them, ${lose}`);
      expect(started()).toBe(4);
    },
  );
});
