import type { WireRecord } from '@/lib/wire-data';

import type { LogEvent } from './log-event';

/** An event for tests. Each happens one second after the one before it. */
export const event = (seq: number, kind = 'text', data: WireRecord = {}): LogEvent => ({
  seq,
  kind,
  at: new Date(seq * 1000).toISOString(),
  data,
});
