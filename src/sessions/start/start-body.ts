// Whether a session may start, and what the hub is told. What is empty is left out.
import type { StartThreadBody } from '@/core/hub/threads/records';
import type { Machine } from '@/core/hub/machine';
import { agentBody } from '@/data/models/model-choice';
import type { SessionChoice } from '@/data/models/remembered-choice';

import type { BranchPicks } from './rail-repos';
import { WHOLE_PROJECT } from './rail-repos';

export const SEVERAL_FILES = 'Files go with one session only: remove them, or run one model.';

export interface Start {
  machine: Pick<Machine, 'id' | 'mine'>;
  projectId: string;
  scope: string;
  /** What the person has chosen. `usesWorktree` says what is done. */
  worktree: boolean;
  branch: string;
  branches: StartThreadBody['branches'];
  choice: SessionChoice;
  also: readonly SessionChoice[];
  mode: string;
  issueId?: string;
  text: string;
  attachments: string[];
}

/**
 * Whether the session gets a folder of its own. It must when the checkout is another person's, or when several models
 * work.
 */
export const usesWorktree = ({ worktree, machine, also }: Pick<Start, 'worktree' | 'machine' | 'also'>) =>
  worktree || !machine.mine || also.length > 0;

/** Why the session may not start yet; null when it may. A missing text is a reason without words. */
export function startBlocked(
  { text, attachments, also }: Pick<Start, 'text' | 'attachments' | 'also'>,
  uploading: boolean,
): string | null {
  if (text.trim() === '') return '';
  if (uploading) return 'Wait for the files to finish uploading.';
  return also.length > 0 && attachments.length > 0 ? SEVERAL_FILES : null;
}

export function branchesBody(picks: BranchPicks, worktree: boolean): StartThreadBody['branches'] {
  const entries = [...picks].flatMap(([repository_id, pick]) => {
    const from = pick.from?.trim();
    const branch = pick.branch?.trim();
    const existing = branch && pick.existing && { existing: true as const };
    return from || branch ? [{ repository_id, ...(from && { from }), ...(branch && { branch }), ...existing }] : [];
  });
  return worktree && entries.length > 0 ? entries : undefined;
}

export function startBody(start: Start): StartThreadBody {
  const { machine, projectId, scope, branches, choice, also, mode, issueId, text, attachments } = start;
  const worktree = usesWorktree(start);
  const branch = worktree ? start.branch.trim() : '';
  const { provider, ...settings } = agentBody(choice);
  return {
    machine_id: machine.id,
    project_id: projectId,
    ...(scope === WHOLE_PROJECT ? { scope: 'project' } : { scope: 'repository', repository_id: scope }),
    worktree,
    provider,
    mode,
    text: text.trim(),
    ...(branch && { branch }),
    ...settings,
    ...(issueId && { issue_id: issueId }),
    ...(attachments.length > 0 && { attachments }),
    ...(also.length > 0 && { also: also.map(agentBody) }),
    ...(branches && branches.length > 0 && { branches }),
  };
}
