/*
 * Checks how a login's state is worded, which login a session resolves to, and when it gets a
 * badge. The badge depends on both the number of logins of the session's provider and the login
 * that `runningAccount` finds.
 */
import type { Machine, MachineAccount } from '@/core/hub/machine';

import { accountBadge, accountState, runningAccount } from './runner-accounts';

const login = (id: string, more: Partial<MachineAccount> = {}): MachineAccount => ({
  id,
  provider: 'claude',
  label: '',
  default: false,
  signed_in: true,
  ...more,
});
const machineWith = (...accounts: MachineAccount[]) => ({ accounts }) as Machine;

const home = login('.claude', { default: true, label: 'Home' });
const work = login('.claude-work');
const codex = [login('.codex', { provider: 'codex', default: true }), login('.codex-2', { provider: 'codex' })];

// The plan is shown only while signed in, so the last row drops it.
test.each([
  [{ signed_in: true, plan: 'max' }, 'Signed in · Max plan'],
  [{ signed_in: true, plan: '' }, 'Signed in'],
  [{ signed_in: false, plan: 'max' }, 'Not signed in'],
])('the state of %j', (state, words) => expect(accountState(state)).toBe(words));

// A named account is looked up among the Claude logins whatever the provider, which is why the
// last row finds `home`; its badge appears because Codex has two logins. An empty account resolves
// only for Claude, and only if a login is marked as default.
test.each([
  ['the default login', [work, home], 'claude', '', home, { initials: 'HO', name: 'Home' }],
  ['a named login', [work, home], 'claude', '.claude-work', work, { initials: 'CW', name: '~/.claude-work' }],
  ['the only login', [home], 'claude', '.claude', home, undefined],
  ['a login that is gone', [work, home], 'claude', '.claude-old', undefined, undefined],
  ['no default login', [work, work], 'claude', '', undefined, undefined],
  ['another agent', [home, ...codex], 'codex', '', undefined, undefined],
  [
    'another agent with the name of a Claude login',
    [home, ...codex],
    'codex',
    '.claude',
    home,
    { initials: 'HO', name: 'Home' },
  ],
])('a session on %s', (_case, logins, provider, account, running, badge) => {
  const machine = machineWith(...logins);
  expect(runningAccount(machine, provider, account)).toBe(running);
  expect(accountBadge(machine, provider, account)).toEqual(badge);
});

test('a session on an unknown machine has no badge', () => {
  expect(accountBadge(undefined, 'claude', '')).toBeUndefined();
});
