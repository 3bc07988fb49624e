// The agent logins of a machine, and which of them a session runs on. Only Claude can have several to choose from; the
// other agents always run on their default login.
import type { Machine, MachineAccount } from '@/core/hub/machine';
import { capitalised } from '@/lib/capitalised';
import { initialsOf } from '@/lib/initials';

export const accountFolder = ({ id }: Pick<MachineAccount, 'id'>) => `~/${id}`;
export const accountName = (login: Pick<MachineAccount, 'id' | 'label'>) => login.label || accountFolder(login);

export function accountState({ signed_in, plan }: Pick<MachineAccount, 'signed_in' | 'plan'>): string {
  if (!signed_in) return 'Not signed in';
  return plan ? `Signed in · ${capitalised(plan)} plan` : 'Signed in';
}

const accountsOf = (machine: Machine | undefined, provider: string) =>
  machine?.accounts.filter((login) => login.provider === provider) ?? [];

export const claudeAccounts = (machine?: Machine) => accountsOf(machine, 'claude');
export const defaultAccount = (machine?: Machine) => claudeAccounts(machine).find((login) => login.default);
export const sessionAccount = (machine: Machine | undefined, account: string) =>
  account === '' ? undefined : claudeAccounts(machine).find(({ id }) => id === account);

/** The login that a session runs on. An empty `account` stands for the provider's default login. */
export function runningAccount(machine: Machine | undefined, provider: string, account: string) {
  if (account !== '') return sessionAccount(machine, account);
  return provider === 'claude' ? defaultAccount(machine) : undefined;
}

export interface AccountBadge {
  initials: string;
  name: string;
}

/** Tells the logins of one provider apart, where a machine has several. */
export function accountBadge(
  machine: Machine | undefined,
  provider: string,
  account: string,
): AccountBadge | undefined {
  if (accountsOf(machine, provider).length < 2) return undefined;
  const login = runningAccount(machine, provider, account);
  return login && badgeOf(accountName(login));
}

export const badgeOf = (name: string): AccountBadge => ({ initials: initialsOf(name), name });
