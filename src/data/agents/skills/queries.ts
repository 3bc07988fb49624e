import { api } from '@/core/hub/client/api';
import { hubListQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';

export const skillKeys = {
  project: (project: string) => ['project-skills', project],
  /** The skills of every login on the device. */
  machine: (machine: string) => ['machine-skills', machine],
} as const;

/** What everyone can use who works in the project. */
export const projectSkillsQuery = (project: string) =>
  hubListQuery(skillKeys.project(project), 'skills', () => api.GET('/projects/{id}/skills', pathOf(project)));

/** What an agent's login on a device has; an empty account is the default login. */
export const machineSkillsQuery = (machine: string, account = '') =>
  hubListQuery(
    [...skillKeys.machine(machine), account],
    'skills',
    () =>
      api.GET('/machines/{id}/skills', { params: { path: { id: machine }, query: { account: account || undefined } } }),
    { retry: false },
  );
