import { QueryClient } from '@tanstack/react-query';

import { ApiError } from '@/core/hub/client/api-error';
import { threadKeys } from '@/core/hub/threads/queries';

import { queueOf, threadQueue } from '../thread-queue';
import { shownMessages } from './shown-messages';

const client = new QueryClient();

test('what went directly is on show until the log has it, and is handed out once', () => {
  const id = 'any';
  const queue = shownMessages(client, id);
  const steer = queue.addSteer('now', [], [], 7);
  const send = queue.addSend('later', { after: 7, shown: 'later', picks: [] });
  expect(queueOf(client, id)).toEqual([
    { id: steer.id, text: 'now', after: 7, steer: true, sending: true },
    { id: send.id, text: 'later', after: 7, send: true, sending: true },
  ]);
  expect([threadQueue(client, id).takeToSteer(steer.id), queue.takeToSendAgain(send.id)]).toEqual([
    undefined,
    undefined,
  ]);
  queue.steerTaken(steer.id, 8);
  threadQueue(client, id).refuse(send, new ApiError(409, 'busy', 'Not now.'));
  queue.settle(8);
  client.setQueryData(threadKeys.thread(id), { last_seq: 9 });
  expect(queue.takeToSendAgain(send.id)).toMatchObject({ id: send.id, after: 9, again: true, sending: true });
  expect(queueOf(client, id)).toHaveLength(1);
});
