// Messages that go past the queue on the platform's web page. It shows them in the queue until the session's log has them.
import type { QueryClient } from '@tanstack/react-query';

import { newestKnown } from '@/core/hub/threads/arrivals';
import { threadKeys } from '@/core/hub/threads/queries';
import type { LogEvent } from '@/core/session/log/log-event';
import { takeQuotes } from '@/core/session/pending/pending-quotes';
import { queued } from '@/core/session/send-queue';
import type { ShownMessage } from '@/core/session/web-page/send-queue';
import { settledSteers } from '@/core/session/web-page/send-queue';

import { queueOf } from '../thread-queue';

export function shownMessages(client: QueryClient, session: string) {
  const change = (edit: (queue: ShownMessage[]) => ShownMessage[]) =>
    client.setQueryData<ShownMessage[]>(threadKeys.queue(session), (queue = []) => edit(queue));
  const update = (id: string, fields: Partial<ShownMessage>) =>
    change((queue) => queue.map((item) => (item.id === id ? { ...item, ...fields } : item)));
  const find = (id: string): ShownMessage | undefined => queueOf(client, session).find((item) => item.id === id);

  function add(text: string, sent: Partial<ShownMessage>) {
    const { attachments, files = [], picks = [], shown = text, ...marks } = sent;
    const item: ShownMessage = {
      ...queued(text, attachments, takeQuotes(session)),
      ...(files.length > 0 && { files }),
      ...(picks.length > 0 && { picks }),
      ...(shown !== text && { shown }),
      ...marks,
      sending: true,
    };
    change((queue) => [...queue, item]);
    return item;
  }

  return {
    addSteer: (text: string, attachments?: string[], files?: ShownMessage['files'], after?: number) =>
      add(text, { attachments, files, after, steer: true }),
    addSend: (text: string, sent?: Partial<ShownMessage>) => add(text, { ...sent, send: true }),
    steerTaken: (id: string, seq: number) => update(id, { sending: false, seq }),

    takeToSendAgain(id: string): ShownMessage | undefined {
      const item = find(id);
      if (!item?.send || item.sending) return undefined;
      const after = item.after ?? newestKnown(client, session);
      update(id, { after, sending: true, again: true, refused: undefined, held: undefined });
      return find(id);
    },

    /** Takes out the messages that the session's log holds by now. */
    settle: (seq: number, events?: LogEvent[]) =>
      change((queue) => {
        const settled = settledSteers(queue, seq, events);
        return queue.filter(({ id }) => !settled.includes(id));
      }),
  };
}
