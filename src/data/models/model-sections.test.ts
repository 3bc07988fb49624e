/*
 * Builds small machines from agents and logins, turns them into sections with `deviceSections`,
 * and checks their order, wording and flags. Later tests pass those sections on to `railSections`
 * and `sectionBadge`. The helpers make everything installed and signed in, so a case spells out
 * only what differs.
 */
import type { Machine, MachineAccount, MachineAgent } from '@/core/hub/machine';

import { deviceSections, railSections } from './model-sections';
import { formSections, offSections, sectionBadge } from './web-page/model-sections';

const agent = (provider: string, more: Partial<MachineAgent> = {}): MachineAgent => ({
  provider,
  installed: true,
  signed_in: true,
  ...more,
});
const login = (id: string, more: Partial<MachineAccount> = {}): MachineAccount => ({
  id,
  provider: 'claude',
  label: '',
  default: false,
  signed_in: true,
  ...more,
});
/**
 * The cast allows a partial machine: `deviceSections` reads just its `agents` and `accounts`.
 */
const machineWith = (agents: MachineAgent[], accounts: MachineAccount[] = []) =>
  ({ id: 'laptop', agents, accounts }) as Machine;

const claude = agent('claude');
const home = login('.claude', { default: true, label: 'Home', subscription: 'sub:a' });
const work = login('.claude-work');
const absent = { installed: false, signed_in: false };

test('a machine offers its Claude logins, the default one first, and then its other agents', () => {
  // Agents and logins are given out of order on purpose. The default login must be sorted to the
  // front, the other agents must follow the order of `PROVIDER_LABELS`, and `.old` must drop out
  // because it is not enabled.
  const sections = deviceSections(
    machineWith([agent('gemini'), agent('codex'), claude], [work, home, login('.old', { enabled: false })]),
  );
  expect(sections.map(({ id }) => id)).toEqual(['claude:.claude', 'claude:.claude-work', 'codex:', 'gemini:']);
  expect(sections[0]).toMatchObject({
    account: '.claude',
    title: 'Home',
    folder: '~/.claude',
    status: 'Signed in',
    isDefault: true,
    subscription: 'sub:a',
    disabled: false,
  });
  expect(sections[2]).toMatchObject({ account: '', title: 'Codex', models: [{ label: 'As configured' }] });
});

// Each row gives the id to look up and the fields to expect there, or undefined where no section
// may exist. `signedOut` needs an agent that is installed, so it stays false without a machine.
// Only an explicit `installed: false` blocks a login; an agent that is not listed does not.
test.each<[string, Machine | undefined, string, object | undefined]>([
  ['no machine', undefined, 'claude:', { disabled: true, signedOut: false, status: 'Not signed in' }],
  ['Claude without a login', machineWith([claude]), 'claude:', { disabled: false, status: 'Signed in' }],
  [
    'Claude, signed out',
    machineWith([agent('claude', { signed_in: false })]),
    'claude:',
    { disabled: true, signedOut: true, status: 'Not signed in' },
  ],
  [
    'a login without Claude',
    machineWith([agent('claude', absent)], [work]),
    'claude:.claude-work',
    { disabled: true, signedOut: false },
  ],
  [
    'a login of an agent that the machine does not list',
    machineWith([], [work]),
    'claude:.claude-work',
    { disabled: false },
  ],
  ['an agent that is missing', machineWith([agent('codex', absent)]), 'codex:', undefined],
  [
    'an agent that will be downloaded',
    machineWith([agent('codex', { ...absent, prepare: 'download' })]),
    'codex:',
    { disabled: false, signedOut: false, status: 'Orvane downloads it at the first session' },
  ],
  [
    'an agent whose default login is off',
    machineWith([agent('gemini')], [login('.gemini', { provider: 'gemini', enabled: false })]),
    'gemini:',
    undefined,
  ],
  [
    'an agent that reports its models',
    machineWith([agent('codex', { models: [{ value: '', label: 'Default' }] })]),
    'codex:',
    { models: [{ label: 'Auto', default: true }] },
  ],
])('%s', (_case, machine, id, section) => {
  const found = deviceSections(machine).find((one) => one.id === id);
  if (section) expect(found).toMatchObject(section);
  else expect(found).toBeUndefined();
});

test('sections that are hidden or cannot run', () => {
  const machine = machineWith([claude], [home, work, login('.trial', { signed_in: false })]);
  const off = offSections([
    { provider: 'claude', account: '.claude', default: true, effective: { enabled: false } },
    { provider: 'claude', account: '.claude-work', default: false, effective: { enabled: true } },
  ]);
  // The default login is hidden under two ids, its own and the one with an empty account, since a
  // section for it can carry either.
  expect([...off]).toEqual(['claude:.claude', 'claude:']);
  const sections = deviceSections(machine, off);
  const ids = (current: string) => railSections(sections, current).map(({ id }) => id);
  // `.claude` was already removed by `off`, while `.trial` is left out because it is signed out.
  // Making `.trial` the current section brings it back.
  expect(ids('')).toEqual(['claude:.claude-work']);
  expect(ids('claude:.trial')).toEqual(['claude:.claude-work', 'claude:.trial']);
});

test('a login needs a badge only beside another one of its provider', () => {
  const sections = deviceSections(machineWith([claude, agent('codex')], [home, work]));
  // Codex has a single section, so it gets no badge although the list holds three.
  expect(sections.map((section) => sectionBadge(sections, section)?.initials)).toEqual(['HO', 'CW', undefined]);
  // Without the first section, `.claude-work` is the only Claude login left and loses its badge.
  expect(sectionBadge(sections.slice(1), sections[1])).toBeUndefined();
});

test('a form for any machine offers every provider', () => {
  // Unlike `deviceSections(undefined)`, which gives one disabled Claude section, this list has all
  // four providers enabled.
  expect(formSections().map(({ title, disabled }) => [title, disabled])).toEqual([
    ['Claude', false],
    ['Codex', false],
    ['Gemini', false],
    ['Antigravity', false],
  ]);
});
