/*
 * Describes the reads of repositories, their folders and their files. Each query passes its
 * arguments both to its key and to its hub call, so that another project, branch or path is kept
 * apart in the cache.
 */
import { queryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';
import { queryKeys } from '@/core/hub/query-keys';

/** Of a project or of the whole company. */
export const repositoriesQuery = (project?: string) =>
  queryOptions({
    queryKey: queryKeys.repositoryList(project),
    queryFn: async () => {
      // Not awaited yet: both addresses answer with the same `repositories` field, so one unwrap
      // below serves either.
      const answer = project ? api.GET('/projects/{id}/repositories', pathOf(project)) : api.GET('/repositories');
      return (await unwrap(answer)).repositories;
    },
  });

/**
 * Gives the whole answer, where the list queries pick one field out of it.
 */
export const repositoryQuery = (id: string) =>
  hubQuery(queryKeys.repository(id), () => api.GET('/repositories/{id}', pathOf(id)));

/** One folder; the path "" is the top one. */
export const repositoryTreeQuery = (id: string, ref: string, path: string) =>
  hubListQuery(queryKeys.repositoryTree(id, ref, path), 'entries', () =>
    api.GET('/repositories/{id}/tree', { params: { path: { id }, query: { ref, path: path || undefined } } }),
  );

/**
 * The path is always sent, while the tree leaves out an empty one. A binary or oversized file is
 * still an answer, told by its flags, and not an error.
 */
export const repositoryFileQuery = (id: string, ref: string, path: string) =>
  hubQuery(queryKeys.repositoryFile(id, ref, path), () =>
    api.GET('/repositories/{id}/file', { params: { path: { id }, query: { ref, path } } }),
  );
