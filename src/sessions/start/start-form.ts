// The new-session form without its views: what the person has chosen, laid over what the hub knows.
import type { DraftMessage } from '@/common/drafts/draft';
import type { Machine } from '@/core/hub/machine';
import type { DeviceBranches } from '@/data/devices/start-branches';
import type { IssueRecord } from '@/data/issues/records';
import { deviceSections } from '@/data/models/model-sections';
import type { PermissionMode } from '@/data/models/permission-modes';
import { DEFAULT_MODE } from '@/data/models/permission-modes';
import { withCatalog } from '@/data/models/places';
import { issueBranch } from '@/data/models/prefill';
import type { CatalogModel } from '@/data/models/records';
import type { SessionChoice } from '@/data/models/remembered-choice';
import { initialChoice } from '@/data/models/remembered-choice';
import type { Repository } from '@/data/repositories/records';

import { besideMain } from './also';
import { branchNameProblem } from './branch-names';
import type { BranchPicks } from './rail-repos';
import { inScope, railRepos, WHOLE_PROJECT } from './rail-repos';
import { branchesBody, SEVERAL_FILES, startBody, usesWorktree } from './start-body';
import { NAMED_FOR_YOU, offlineHint } from './start-words';

/** The person's own choices. The others are made for them. */
export interface Chosen {
  projectId?: string;
  deviceId?: string;
  scope: string;
  worktree: boolean;
  typedBranch?: string;
  picks: BranchPicks;
  /** The repository that the sheets for branches are about. */
  focusedId?: string;
  /** By the id of a device. */
  agents: ReadonlyMap<string, SessionChoice>;
  mode: PermissionMode;
  also: readonly SessionChoice[];
}

export const NOTHING_CHOSEN: Chosen = {
  scope: WHOLE_PROJECT,
  worktree: true,
  picks: new Map(),
  agents: new Map(),
  mode: DEFAULT_MODE,
  also: [],
};

export interface Known {
  projectId: string;
  device: Machine;
  /** The issue from which the session starts. */
  issue?: Pick<IssueRecord, 'id' | 'ref' | 'title'>;
  catalogue: readonly CatalogModel[];
  /** All repositories of the project. */
  repositories: readonly Repository[];
  facts?: readonly DeviceBranches[];
}

export type StartForm = ReturnType<typeof startForm>;

export function startForm(known: Known, chosen: Chosen) {
  const agent = agentOf(known, chosen);
  const inUse = { ...chosen, also: besideMain(agent.sections, agent.choice, chosen.also) };
  return { ...inUse, ...known, ...agent, ...branchesOf(known, inUse) };
}

function agentOf({ device, catalogue }: Known, { agents }: Chosen) {
  const sections = deviceSections(device);
  // The list includes models that only the hub knows of. Without them the next form would forget such a choice.
  const places = withCatalog(sections, catalogue, device.id);
  const choice = agents.get(device.id) ?? initialChoice(device, places);
  return { sections, places, choice };
}

function branchesOf({ device, issue, repositories, facts }: Known, chosen: Chosen) {
  const { scope, worktree, also, typedBranch, picks, focusedId } = chosen;
  const rail = railRepos(inScope(repositories, scope), facts);
  const single = rail.length === 1 ? rail[0] : undefined;
  const inWorktree = usesWorktree({ worktree, machine: device, also });
  const mayContinue = device.mine && also.length === 0;
  const picksInUse: BranchPicks = new Map(
    [...picks]
      .filter(([id]) => rail.some(({ repository_id }) => repository_id === id))
      .map(([id, pick]) => [id, mayContinue ? pick : { from: pick.from }]),
  );
  const continued = rail.flatMap(({ repository_id, name }) => {
    const { existing, branch } = picksInUse.get(repository_id) ?? {};
    return inWorktree && existing && branch ? [{ repository_id, name, branch }] : [];
  });
  /** At least one repository gets a new branch. */
  const branchesOff = inWorktree && (rail.length === 0 || continued.length < rail.length);
  const workBranch = (typedBranch ?? issueBranch(issue?.ref)).trim();
  return {
    rail,
    single,
    focused:
      rail.find(({ repository_id }) => repository_id === (focusedId ?? continued[0]?.repository_id)) ??
      rail.find(({ found }) => found) ??
      single,
    inWorktree,
    mayContinue,
    picksInUse,
    continued,
    branchesOff,
    workBranch,
    branchProblem: branchesOff ? branchNameProblem(workBranch) : null,
  };
}

/** Why the session cannot work in the folder itself. */
export function forcedText({ device, also }: StartForm): string | undefined {
  if (!device.mine) return "Someone else's device: your session always gets a worktree of its own there.";
  return also.length > 0 ? 'Several models: each gets a worktree of its own.' : undefined;
}

/** `blocked` is what `startBlocked` gave. */
export function startHint({ branchProblem, device, also }: StartForm, blocked: string | null): string | undefined {
  if (branchProblem) return branchProblem;
  if (!device.online) return offlineHint(device);
  if (blocked === SEVERAL_FILES) return blocked;
  return also.length > 0 ? `Starts ${also.length + 1} sessions, each in its own worktree.` : undefined;
}

/** The branches that the session will work on. */
export const workText = ({ branchesOff, workBranch, continued }: StartForm) =>
  [branchesOff && (workBranch || NAMED_FOR_YOU), ...continued.map(({ branch }) => `${branch} · continues`)]
    .filter(Boolean)
    .join(', ');

/** The same, read out. */
export const spokenWork = ({ branchesOff, workBranch, continued }: StartForm) =>
  [
    branchesOff && `Work on ${workBranch || 'a branch named for you'}`,
    ...continued.map(({ branch }) => `Continues ${branch}`),
  ]
    .filter(Boolean)
    .join(', ');

export const formBody = (form: StartForm, message: DraftMessage) =>
  startBody({
    ...form,
    ...message,
    machine: form.device,
    issueId: form.issue?.id,
    // The name of a branch that is continued is sent with its repository.
    branch: form.branchesOff ? form.workBranch : '',
    branches: branchesBody(form.picksInUse, form.inWorktree),
  });
