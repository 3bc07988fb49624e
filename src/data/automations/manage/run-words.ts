// What became of an automation's runs, of their steps and of the calls that came in for them.

export type RunTone = 'ok' | 'quiet' | 'warn' | 'bad';
/**
 * Keyed by any string, so a status that is not listed can be looked up too. It gives undefined,
 * and the caller needs something to show for it.
 */
type Words = ReadonlyMap<string, { label: string; tone: RunTone }>;

/**
 * The tone tells how much attention a run needs, not whether an agent worked: a run that was
 * missed warns, while one that was made up for later is quiet. A status added here can be offered
 * as a filter only once it is in `RUN_FILTER_STATUSES` too.
 */
export const RUN_STATUS: Words = new Map([
  ['pending', { label: 'Starting', tone: 'quiet' }],
  ['started', { label: 'Started a session', tone: 'ok' }],
  ['sent', { label: 'Posted into its session', tone: 'ok' }],
  ['delivered', { label: 'Delivered', tone: 'ok' }],
  ['missed', { label: 'Missed', tone: 'warn' }],
  ['caught_up', { label: 'Missed, ran later', tone: 'quiet' }],
  ['failed', { label: 'Failed', tone: 'bad' }],
  ['refused', { label: 'Refused: bad signature', tone: 'bad' }],
  ['filtered', { label: 'Filtered out', tone: 'quiet' }],
  ['idle', { label: 'Nothing to do', tone: 'quiet' }],
  ['busy', { label: 'Still working on the last one', tone: 'quiet' }],
  ['over_budget', { label: 'Over budget', tone: 'warn' }],
  ['skipped', { label: 'Skipped', tone: 'quiet' }],
  ['expired', { label: 'Expired: its device stayed offline', tone: 'warn' }],
  ['limited', { label: 'Held back: too many runs an hour', tone: 'warn' }],
  ['paused', { label: 'Paused', tone: 'warn' }],
  ['queued', { label: 'Waiting for a free place', tone: 'quiet' }],
  ['running', { label: 'Running', tone: 'ok' }],
  ['waiting', { label: 'Waiting for an answer', tone: 'warn' }],
  ['succeeded', { label: 'Succeeded', tone: 'ok' }],
  ['cancelled', { label: 'Cancelled', tone: 'quiet' }],
]);

/** These are still going on. */
export const ACTIVE_RUN: readonly string[] = ['queued', 'running', 'waiting'];

/** What started a run. */
export const RUN_SOURCE: ReadonlyMap<string, string> = new Map([
  ['schedule', 'On schedule'],
  ['manual', 'Run now'],
  ['event', 'On an event'],
  ['webhook', 'Webhook'],
  ['catch_up', 'Catch-up'],
  ['rerun', 'Run again'],
]);

/**
 * A selection in the order it is offered. Each is a key of `RUN_STATUS`, which has its label;
 * some, such as "queued" and "idle", are not offered.
 */
export const RUN_FILTER_STATUSES = [
  'started',
  'running',
  'waiting',
  'succeeded',
  'failed',
  'skipped',
  'limited',
  'over_budget',
  'missed',
  'expired',
  'refused',
  'filtered',
  'cancelled',
] as const;
/**
 * The same keys as in `RUN_SOURCE`, in an order of their own.
 */
export const RUN_FILTER_SOURCES = ['schedule', 'event', 'webhook', 'manual', 'rerun', 'catch_up'] as const;

/**
 * Apart from `RUN_STATUS` because the same key can read differently: "pending" is "Not yet" for a
 * step but "Starting" for a run.
 */
export const STEP_STATUS: Words = new Map([
  ['pending', { label: 'Not yet', tone: 'quiet' }],
  ['running', { label: 'Running', tone: 'ok' }],
  ['waiting', { label: 'Waiting', tone: 'warn' }],
  ['succeeded', { label: 'Succeeded', tone: 'ok' }],
  ['failed', { label: 'Failed', tone: 'bad' }],
  ['skipped', { label: 'Skipped', tone: 'quiet' }],
]);

/** Of a call to an automation's webhook or to an event source. */
export const DELIVERY_VERDICT: Words = new Map([
  ['accepted', { label: 'Accepted', tone: 'ok' }],
  ['refused', { label: 'Refused: bad signature', tone: 'bad' }],
  ['replay', { label: 'Ignored: seen before', tone: 'quiet' }],
  ['too_large', { label: 'Refused: too large', tone: 'bad' }],
  ['ignored', { label: 'Ignored', tone: 'quiet' }],
]);

/** What came with a call, with line breaks where it is JSON. */
export function prettyPayload(payload: unknown): string {
  // Without this, null would show as the word "null", and undefined would give no string at all.
  if (payload === undefined || payload === null) return '';
  // A payload that is already parsed only needs its line breaks.
  if (typeof payload !== 'string') return JSON.stringify(payload, null, 2);
  try {
    // Parsing first and writing again adds the breaks: {"a":1} in one line becomes three.
    return JSON.stringify(JSON.parse(payload), null, 2);
  } catch {
    // Text that is not JSON, such as a form's body, is shown just as it came.
    return payload;
  }
}
