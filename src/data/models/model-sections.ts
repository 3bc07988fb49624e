// What the pickers offer: the agent logins of a machine, each with its models.
import type { Machine, MachineAgent, ModelOption } from '@/core/hub/machine';

import { builtInModels, reportedModels } from './catalogue';
import { PROVIDER_LABELS, providerLabel } from './providers';
import { accountFolder, accountName, accountState, claudeAccounts } from './runner-accounts';

export interface ModelSection {
  /** See `sectionId`. */
  id: string;
  provider: string;
  /** Empty for the provider's default login. */
  account: string;
  title: string;
  status: string;
  /** Nothing can be started here now. */
  disabled: boolean;
  /** The same for the picker's rail, which leaves such a section out. */
  cannotRun: boolean;
  /** The agent is there, but nobody is signed in. */
  signedOut: boolean;
  models: readonly ModelOption[];
  // Only where a provider can have several logins:
  folder?: string;
  /** May be empty. */
  label?: string;
  isDefault?: boolean;
  subscription?: string;
}

const PREPARING = new Map([
  ['download', 'Orvane downloads it at the first session'],
  ['sign_in', 'You sign in with Google at the first session'],
]);

export const sectionId = (provider: string, account: string) => `${provider}:${account}`;

/** `hidden` holds ids of sections. */
export const deviceSections = (machine: Machine | undefined, hidden?: ReadonlySet<string>): ModelSection[] =>
  [...claudeSections(machine), ...otherSections(machine)].filter(({ id }) => !hidden?.has(id));

const agentOf = (machine: Machine | undefined, provider: string) =>
  machine?.agents.find((agent) => agent.provider === provider);

const usable = (canRun: boolean) => ({ disabled: !canRun, cannotRun: !canRun });

/** One for each login, the default one first. */
function claudeSections(machine: Machine | undefined): ModelSection[] {
  const agent = agentOf(machine, 'claude');
  const logins = claudeAccounts(machine).filter(({ enabled }) => enabled !== false);
  if (logins.length === 0) return [defaultSection('claude', builtInModels('claude'), agent)];

  const uninstalled = agent?.installed === false;
  return logins
    .sort((a, b) => Number(b.default) - Number(a.default))
    .map((login) => ({
      id: sectionId('claude', login.id),
      provider: 'claude',
      account: login.id,
      title: accountName(login),
      status: accountState(login),
      ...usable(login.signed_in && !uninstalled),
      signedOut: !login.signed_in && !uninstalled,
      models: builtInModels('claude'),
      folder: accountFolder(login),
      label: login.label,
      isDefault: login.default,
      subscription: login.subscription,
    }));
}

function otherSections(machine: Machine | undefined): ModelSection[] {
  const providers = [...PROVIDER_LABELS.keys()].filter((provider) => provider !== 'claude');
  return providers.flatMap((provider) => {
    const agent = agentOf(machine, provider);
    if (!agent?.installed && !agent?.prepare) return [];
    const logins = machine?.accounts.filter((login) => login.provider === provider) ?? [];
    const login = logins.find((one) => one.default) ?? logins[0];
    if (login?.enabled === false) return [];
    const models = agent.models?.length ? reportedModels(agent.models) : builtInModels(provider);
    return [defaultSection(provider, models, agent, agent.prepare)];
  });
}

export function defaultSection(
  provider: string,
  models: readonly ModelOption[],
  agent: MachineAgent | undefined,
  prepare = '',
): ModelSection {
  const { installed = false, signed_in = false } = agent ?? {};
  return {
    id: sectionId(provider, ''),
    provider,
    account: '',
    title: providerLabel(provider),
    status: PREPARING.get(prepare) ?? accountState({ signed_in: signed_in && !prepare }),
    ...usable(prepare !== '' || (installed && signed_in)),
    signedOut: !prepare && installed && !signed_in,
    models,
  };
}

/** The sections on which a session can run, and the chosen one in any case. */
export const railSections = (sections: readonly ModelSection[], current: string) =>
  sections.filter(({ id, cannotRun }) => !cannotRun || id === current);
