// The design systems of the company, and which of them a project follows. No screen shows them yet.
import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';
import { useManagedChange } from '@/core/hub/manage/managed-change';

/**
 * Every key begins with 'design-systems', so refreshing `all` reaches the list, the single entries
 * and the versions by prefix.
 */
export const companyDesignSystemKeys = {
  all: ['design-systems'],
  list: ['design-systems', 'list'],
  one: (id: string) => ['design-systems', 'one', id],
  versions: (id: string) => ['design-systems', 'versions', id],
} as const;

/**
 * Sits under 'designs' and not under 'design-systems', so refreshing companyDesignSystemKeys.all
 * alone leaves the projects' entries untouched.
 */
const PROJECTS_KEY = ['designs', 'system'];
const projectKey = (project: string) => [...PROJECTS_KEY, project];

/** The one that a project follows. */
export const designSystemQuery = (project: string) =>
  hubQuery(projectKey(project), () => api.GET('/projects/{id}/design-system', pathOf(project)));

export const companyDesignSystemsQuery = hubListQuery(companyDesignSystemKeys.list, 'design_systems', () =>
  api.GET('/design-systems'),
);

export const companyDesignSystemQuery = (id: string) =>
  hubQuery(companyDesignSystemKeys.one(id), () => api.GET('/design-systems/{id}', pathOf(id)));

export const companyDesignSystemVersionsQuery = (id: string) =>
  hubListQuery(companyDesignSystemKeys.versions(id), 'versions', () =>
    api.GET('/design-systems/{id}/versions', pathOf(id)),
  );

export const useCreateCompanyDesignSystem = () =>
  useManagedChange([companyDesignSystemKeys.all], (body: object) => api.POST('/design-systems', { body }));

/**
 * A project's entry can hold the system that is edited here, and the hook doesn't know which
 * projects follow it. PROJECTS_KEY is the prefix of all their keys, so it covers each of them.
 */
export const useUpdateCompanyDesignSystem = (id: string) =>
  useManagedChange([companyDesignSystemKeys.all, PROJECTS_KEY], (body: object) =>
    api.PATCH('/design-systems/{id}', { ...pathOf(id), body }),
  );

export const useChooseProjectDesignSystem = (project: string) =>
  useChange({
    // The path takes the id of the project; the id of the chosen system travels in the body.
    send: (id: string) =>
      api.PUT('/projects/{id}/design-system/choice', { ...pathOf(project), body: { design_system_id: id } }),
    // The answer becomes the cached entry of designSystemQuery for this project, so that entry
    // needs no refresh of its own.
    onSuccess: (system, _id, client) => client.setQueryData(projectKey(project), system),
    refresh: [companyDesignSystemKeys.list],
  });
