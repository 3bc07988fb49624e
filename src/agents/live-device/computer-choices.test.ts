/*
 * Checks how computers become choices, how a choice is written and read back, which one a session
 * shows, and how a screenshot is named. One list of four computers serves both the order test and
 * the table of sessions, so a change to it touches both.
 */
import type { DeviceComputer } from '@/data/devices/records';

import { choiceValue, computerChoices, parseChoice, shownComputer } from './computer-choices';
import { shotName } from './screenshots';

const computer = (machine_id: string, relation: DeviceComputer['relation'], fields: Partial<DeviceComputer> = {}) => ({
  machine_id,
  relation,
  name: machine_id,
  owner_name: '',
  online: true,
  watch: false,
  devices: [{ id: 'a', name: 'Pixel' }],
  ...fields,
});

/**
 * The order is mixed on purpose, with shared computers first, so that the grouping has something
 * to do. "bare" has no devices and, being shared, yields no choice at all.
 */
const choices = computerChoices([
  computer('mini', 'shared', { owner_name: 'Inês', watch: true }),
  computer('bare', 'shared', { devices: [] }),
  computer('desk', 'own', { online: false }),
  computer('laptop', 'session'),
]);

test('whole computers come first, then each device that is shared', () =>
  expect(choices.map(({ value, label }) => `${value}: ${label}`)).toEqual([
    'laptop: laptop · 1 device',
    'desk: desk · offline',
    "mini|a: Pixel · Inês's mini · watch only",
  ]));

// With the second id the value is "mini|emulator|5554": only the first "|" parts computer from
// device, the rest is joined again.
test.each(['', 'emulator|5554'])('a choice gives back its computer and its device "%s"', (device) =>
  expect(parseChoice(choiceValue('mini', device))).toEqual({ machineId: 'mini', device }),
);

// Each row holds the case, the value chosen, the state of the session's own computer, the choice
// expected and whether it lies elsewhere. "desk" is offline, so the fallback passes over it to
// "mini|a", yet it stays when chosen outright.
test.each([
  ['its own computer', '', { online: true, live: ['device'] }, 'laptop', false],
  ['another, for one without devices', '', { online: true, live: [] }, 'mini|a', true],
  ['another, for one that is offline', '', { online: false, live: ['device'] }, 'mini|a', true],
  ['what was chosen', 'desk', { online: true, live: ['device'] }, 'desk', true],
  ['its own when that was chosen', 'laptop', { online: false, live: [] }, 'laptop', false],
  ['its own again when the choice has gone', 'mini|b', { online: true, live: ['device'] }, 'laptop', false],
])('a session shows %s', (_case, chosen, own, choice, elsewhere) => {
  const shown = shownComputer(choices, chosen, 'laptop', own);
  expect([shown.choice, !!shown.elsewhere]).toEqual([choice, elsewhere]);
});

// Runs of other characters become one hyphen and none is left at the ends, while "ê" stays. Of
// "../.." nothing remains, hence the plain "device".
test.each([
  ['Inês’s iPad (13")', 'Inês-s-iPad-13'],
  ['../..', 'device'],
])('a screenshot of %s is named %s', (device, name) =>
  expect(shotName(device, new Date('2026-03-05T14:07:09.500Z'))).toBe(`${name}-2026-03-05-14-07-09.png`),
);
