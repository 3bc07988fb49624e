// What a computer would say of its checkouts: the repository's branches, and one for each session in a worktree there.
import type { DeviceBranches } from '@/data/devices/start-branches';

import type { MemberCalls } from '../calls';
import { byId, HubError } from '../hub-error';
import { openProject } from './projects';

/** Branches that exist only on the computer. */
const UNPUSHED = ['try/warm-start'];

export const startBranchCalls: MemberCalls = {
  'GET /machines/{id}/start-branches': (visit) => {
    const { company, path, query } = visit;
    const machine = byId(company.machines, path.id, 'computer');
    // Only the computer itself knows its checkouts, so there is no answer while it is away.
    if (!machine.online) throw new HubError(409, 'offline', `${machine.name} is offline.`);
    const project = openProject(visit, query.get('project_id') ?? '');
    const only = query.get('repository_id');
    // Gathered from every project on this computer; the match by repository name below picks what
    // belongs. Archived sessions no longer count as having a worktree.
    const folders = company.threads
      .filter((thread) => thread.machine_id === machine.id && thread.worktree && thread.state !== 'archived')
      .flatMap(({ repos }) => repos);

    const repositories = company.repositories
      .filter(({ id, project_ids }) => project_ids.includes(project.id) && (only === null || id === only))
      .map(({ id, name, branches, default_branch }): DeviceBranches => {
        // A repository without a default branch is reported as not found on the computer, with no
        // branches at all.
        if (!default_branch) return { repository_id: id, found: false, local: [], remote: [] };
        // Maps each branch to its folder. If two sessions have the same branch of a repository,
        // the later one's folder stays.
        const worktrees = Object.fromEntries(
          folders.filter((repo) => repo.name === name).map((repo) => [repo.branch, repo.path]),
        );
        // The worktree branches count as local too, beside the default branch and the unpushed
        // ones.
        return {
          repository_id: id,
          found: true,
          local: [default_branch, ...UNPUSHED, ...Object.keys(worktrees)],
          remote: branches,
          current: default_branch,
          worktrees,
          default: default_branch,
        };
      });
    return { repositories };
  },
};
