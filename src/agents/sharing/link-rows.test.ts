/*
 * Checks `linkRows` by a table of rules, links and the expected rows, written as title, detail and
 * state in their order. The clock stands at 0 and every machine but X is online, so an end at 7.5
 * hours reads as 7h 30m.
 */
import type { DeviceLink } from '@/data/devices/records';

import { linkRows } from './link-rows';

const inHours = (hours: number) => new Date(hours * 3_600_000).toISOString();

/**
 * The text is taken apart by letter: 'AB' is a link from A to B with the id AB. Names equal ids,
 * so the titles show the letters.
 */
const link = ([from = '', to = '']: string, fields: Partial<DeviceLink> = {}): DeviceLink => ({
  id: from + to,
  from_id: from,
  from_name: from,
  to_id: to,
  to_name: to,
  level: 'full',
  expired: false,
  in_use: false,
  expires_at: inHours(7.5),
  can_revoke: true,
  ...fields,
});

// In the first case the third link finds its mirror already paired, so it gets a row of its own.
test.each([
  [
    'two ways make one row, with the better state and the earlier end',
    [link('AB'), link('BA', { in_use: true, expires_at: inHours(1.5) }), link('BA')],
    ['A ↔ B | Full access · ends in 1h 30m | In use', 'B → A | Full access · ends in 7h 30m | Standby'],
  ],
  [
    'levels stay apart',
    [link('AB', { level: 'read' }), link('BA', { project_key: 'APP' })],
    ['A → B | Look only · ends in 7h 30m | Standby', 'B → A | Full access · APP only · ends in 7h 30m | Standby'],
  ],
  [
    'a limit that one way lacks is not claimed',
    [link('AB', { project_key: 'APP' }), link('BA')],
    ['A ↔ B | Full access · ends in 7h 30m | Standby'],
  ],
  [
    'what is offline comes last, and what is over not at all',
    [link('AX', { in_use: true }), link('BA', { expired: true }), link('AB')],
    ['A → B | Full access · ends in 7h 30m | Standby', 'A → X | Full access · ends in 7h 30m | Offline'],
  ],
])('%s', (_rule, links, rows) =>
  expect(linkRows(links, (id) => id !== 'X', 0).map((row) => `${row.title} | ${row.detail} | ${row.state}`)).toEqual(
    rows,
  ),
);
