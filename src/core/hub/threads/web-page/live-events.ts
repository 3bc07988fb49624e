/*
 * Gives the type of a message that carries one live event of a session, and applies such an event
 * as a batch of one.
 */
import type { QueryClient } from '@tanstack/react-query';

import type { LiveEvent } from '@/core/session/log/log-event';
import type { THREAD_EVENT } from '../live-events';
import { applyThreadEvents } from '../live-events';

export interface ThreadEventMessage {
  type: typeof THREAD_EVENT;
  data: LiveEvent;
}

export const applyThreadEvent = (client: QueryClient, event: LiveEvent) => applyThreadEvents(client, [event]);
