/*
 * Checks the words and choices that lists of computers are built from: status, visible devices,
 * the session to watch through, the agents' line and the order. The functions are pure, so small
 * partial records and a fixed time are enough.
 */
import type { Machine } from '@/core/hub/machine';
import type { Thread } from '@/core/session/thread';

import { agentsLine, devicesShown, deviceStatus, sessionForMachine, sortDevices } from './device-facts';

const machine = (fields: Partial<Machine>) => ({ name: '', online: false, mine: false, ...fields }) as Machine;
/**
 * Passed in as `now`, so the ages below don't depend on the real clock.
 */
const NOW = Date.parse('2026-03-05T12:00:00Z');

// The age goes from "just now" through hours to a date. A text that is no date is shown as it
// stands.
test.each([
  [{ online: true }, 'Online'],
  [{ last_seen_at: '2026-03-05T11:59:30Z' }, 'Seen just now'],
  [{ last_seen_at: '2026-03-05T09:00:00Z' }, 'Seen 3h ago'],
  [{ last_seen_at: '2026-01-05T09:00:00Z' }, 'Seen on 5 Jan'],
  [{ last_seen_at: 'long ago' }, 'Seen on long ago'],
  [{}, 'Never connected'],
])('%j is %s', (fields, label) => expect(deviceStatus(machine(fields), NOW).label).toBe(label));

// Being offline wins, even if the computer still lists the live feature.
test.each([
  [{ online: true, live: ['device'] }, 'yes'],
  [{ online: true }, 'no-app'],
  [{ live: ['device'] }, 'offline'],
])('%j shows its devices: %s', (fields, shown) => expect(devicesShown(machine(fields))).toBe(shown));

// Only an open session on the same computer is kept: 'gone' is archived and 'elsewhere' runs on
// machine n, so both fall back to 'new', the newest that is left.
test.each([
  [undefined, 'new'],
  ['old', 'old'],
  ['gone', 'new'],
  ['elsewhere', 'new'],
])('devices that are watched through %s go on through %s', (watchedThrough, id) => {
  const thread = (fields: Partial<Thread>) => ({ machine_id: 'm', state: 'idle', ...fields }) as Thread;
  const threads = [
    thread({ id: 'old', updated_at: '2026-03-01' }),
    thread({ id: 'new', updated_at: '2026-03-02' }),
    thread({ id: 'gone', updated_at: '2026-03-03', archived_at: '2026-03-04' }),
    thread({ id: 'elsewhere', updated_at: '2026-03-05', machine_id: 'n' }),
  ];
  expect(sessionForMachine(threads, 'm', watchedThrough)?.id).toBe(id);
});

test('an agent that is still to come says how', () => {
  // Codex isn't signed in, but `prepare` takes precedence over that. Gemini is neither installed
  // nor to be prepared, so the line omits it.
  const agents = [
    { provider: 'claude', installed: true, signed_in: true },
    { provider: 'codex', installed: true, signed_in: false, prepare: 'download' as const },
    { provider: 'gemini', installed: false, signed_in: false },
  ];
  expect(agentsLine({ agents })).toBe('Claude Code ready · Codex downloads at the first session');
});

test('own computers come first, then those online', () => {
  const list = [machine({ name: 'A', online: true }), machine({ name: 'Z', mine: true })];
  const first = machine({ name: 'M', mine: true, online: true });
  // Ownership counts before being online: Z is offline but the person's own, so it precedes A.
  expect(sortDevices([...list, first]).map(({ name }) => name)).toEqual(['M', 'Z', 'A']);
});
