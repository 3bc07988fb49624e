import type { Machine, MachineAccount } from '@/core/hub/machine';
import { accountName } from '../runner-accounts';

/** The login in the home folder's own ".claude". */
export const HOME_ACCOUNT = '.claude';
export const accountChoice = (login: MachineAccount) => accountName(login) + (login.default ? ' · Default' : '');

/** The agents that can start a session at once. */
export const readyAgents = (machine?: Machine) =>
  machine?.agents.filter((agent) => agent.installed && agent.signed_in).map(({ provider }) => provider) ?? [];
