import type { Machine } from '@/core/hub/machine';
import { formatDateTime } from '@/core/hub/time-words';
import type { Thread, ThreadRepo } from '@/core/session/thread';
import { modelLabel } from '@/data/models/catalogue';
import { MODES } from '@/data/models/permission-modes';
import { providerLabel } from '@/data/models/providers';
import { accountName, runningAccount } from '@/data/models/runner-accounts';
import { dotted } from '@/lib/dotted';
import type { Fact } from '@/ui/components/lists/facts-card';

export type SessionFact = Fact;

export const FACT_TEXT = { removedDevice: 'A removed device', agentDefault: "The agent's default" };

const copied = (label: string, value: string): SessionFact => ({ label, value, copy: value });

const repoFact = ({ name, branch, base, path }: ThreadRepo): SessionFact => ({
  label: name,
  value: branch && base ? `${branch} from ${base}` : branch || path,
  copy: path,
});

/** A fact without a value is left out. */
export function sessionFacts(thread: Thread, machine: Machine | undefined, projectKey = ''): SessionFact[] {
  const { provider, model, effort, work_dir, folder } = thread;
  const account = runningAccount(machine, provider, thread.account);
  const mode = MODES.find(({ value }) => value === thread.mode);
  const modelName = model ? modelLabel(provider, model) : FACT_TEXT.agentDefault;
  return [
    { label: 'Project', value: projectKey },
    { label: 'Device', value: machine?.name ?? FACT_TEXT.removedDevice },
    copied('Branch', thread.branch),
    ...thread.repos.map(repoFact),
    copied(thread.worktree ? 'Worktree' : 'Folder', work_dir),
    copied('Folder', folder === work_dir ? '' : folder),
    { label: 'Agent', value: providerLabel(provider) },
    { label: 'Account', value: account ? accountName(account) : '' },
    { label: 'Model', value: dotted(modelName, effort && `${effort} effort`) },
    { label: 'Mode', value: mode ? `${mode.label}: ${mode.hint}` : thread.mode },
    { label: 'Started', value: formatDateTime(thread.created_at) },
    { label: 'Last activity', value: formatDateTime(thread.updated_at) },
    copied('Session id', thread.id),
  ].filter(({ value }) => value !== '');
}
