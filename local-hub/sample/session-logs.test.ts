import { logItems } from '@/core/session/log/log-item-builder';

import { createHub } from '../create-hub';

test('a long log shows everything that a session can show', () => {
  const { threads, logs } = createHub().companies[0]!;
  const { id } = threads.find(({ last_seq }) => last_seq > 1000)!;
  const shown = new Set(logItems(logs.get(id)).map(({ type }) => type));
  expect([...shown].sort()).toEqual([
    'message',
    'notice',
    'page',
    'pagePublished',
    'permission',
    'progress',
    'pullAction',
    'reasoning',
    'rewind',
    'secret',
    'secretsConsent',
    'sent',
    'sessionMove',
    'skillDraft',
    'switch',
    'text',
    'todos',
    'tool',
    'turn',
  ]);
});
