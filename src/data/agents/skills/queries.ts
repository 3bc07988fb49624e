import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';

export const skillKeys = {
  project: (project: string) => ['project-skills', project],
  /** The skills of every login on the device. */
  machine: (machine: string) => ['machine-skills', machine],
} as const;

/** What everyone can use who works in the project. */
export const projectSkillsQuery = (project: string) =>
  queryOptions({
    queryKey: skillKeys.project(project),
    queryFn: async () => (await unwrap(api.GET('/projects/{id}/skills', pathOf(project)))).skills,
  });

/** What an agent's login on a device has; an empty account is the default login. */
export const machineSkillsQuery = (machine: string, account = '') =>
  queryOptions({
    queryKey: [...skillKeys.machine(machine), account],
    queryFn: async () => {
      const params = { path: { id: machine }, query: { account: account || undefined } };
      return (await unwrap(api.GET('/machines/{id}/skills', { params }))).skills;
    },
    retry: false,
  });
