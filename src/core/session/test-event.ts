import type { LogEvent } from './log-event';
import type { WireRecord } from './wire-data';

/** An event for tests. Each happens one second after the one before it. */
export const event = (seq: number, kind = 'text', data: WireRecord = {}): LogEvent => ({
  seq,
  kind,
  at: new Date(seq * 1000).toISOString(),
  data,
});
