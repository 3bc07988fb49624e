import fs from 'node:fs';
import path from 'node:path';
import { render, waitFor } from '@testing-library/react-native';
import { log } from 'local-hub/session-log';
import { testPhone } from 'local-hub/testing/phone';

import { QueueDrain } from '@/core/hub/queue/queue-drain';
import { queueOf, threadQueue } from '@/core/hub/queue/thread-queue';
import { messagesTo } from '@/core/hub/threads/arrivals';
import { threadKeys } from '@/core/hub/threads/queries';
import { KIND } from '@/core/session/log/log-event';
import { writeJsonDocument } from '@/lib/json-document';
import { toasts } from '@/ui/components/feedback/toasts';

import { ReturnedWords } from './returned-words';

const { hub, client, wrapper } = testPhone('p-mara');
const company = hub.companies[0]!;
const thread = company.threads.find(({ state }) => state === 'idle')!;
const { id, last_seq: before } = thread;

test('what was sent when the app ended does not pass for the same words in the queue, and is told if it never arrived', async () => {
  log({ hub, company }, thread, { kind: KIND.message, data: { text: 'Go on', sender_id: 'tidewater-mara' } });
  log({ hub, company }, thread, { kind: KIND.turnDone, data: { ok: true } });
  const post = (address: string, recipe: unknown[], text: string, known: unknown) => ({
    address: JSON.stringify({ person: 'p-mara', company: company.id }) + address,
    words: '',
    before: known,
    at: Date.now() - 60_000,
    recipe,
    origin: { key: 'box', sent: { text, attachments: [] } },
  });
  const posts = [
    post('mail draft-empty', ['mail', 'draft-empty'], 'Re: Tides', null),
    ...['Go on', 'Ship it'].map((text) => post(messagesTo(id), ['message', id, { text }], text, before)),
  ];
  writeJsonDocument('orvane-posts.json', { posts });
  const item = threadQueue(client, id).add('Go on');
  client.setQueryData(threadKeys.queue(id), [{ ...item, after: before, went: { text: 'Go on' } }]);

  render(
    <>
      <ReturnedWords />
      <QueueDrain />
    </>,
    { wrapper },
  );
  await waitFor(() => expect(queueOf(client, id)).toEqual([]));
  const since = company.logs.get(id).slice(before);
  expect(since.filter(({ kind }) => kind === KIND.message)).toHaveLength(2);
  expect(toasts().map(({ text }) => text)).toEqual(
    expect.arrayContaining(['Not sent: “Re: Tides”', 'Not sent: “Ship it”']),
  );
});

test('every module with lasting arrivals is loaded for what the app has left', () => {
  const src = path.join(__dirname, '..', '..');
  const read = (file: string) => fs.readFileSync(path.join(src, file), 'utf8');
  const imported = read('common/drafts/returned-words.ts');
  const modules = fs
    .readdirSync(src, { recursive: true, encoding: 'utf8' })
    .filter((file) => /(?<!\.test)\.ts$/.test(file) && /^(?:export )?const \w+ = lasting\(/m.test(read(file)));
  expect(modules).not.toEqual([]);
  expect(modules.filter((file) => !imported.includes(`'@/${file.slice(0, -3)}'`))).toEqual([]);
});
