/*
 * Describes the reads behind OvGit's main pages: the home list, branches, tags, commits,
 * comparisons and activity. Every query takes its key from `ovgitKeys`, and the changes use the
 * same keys to refresh or rewrite what is cached. Keys for one repository are built by `within`,
 * so they can be made stale together without touching another repository's. The history is the
 * only one read in pages; the others fetch their answer in one call.
 */
import { infiniteQueryOptions } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';
import { queryKeys } from '@/core/hub/query-keys';

/**
 * The parts that follow must keep their order, as two keys are equal only if they match place by
 * place.
 */
const within = (id: string, ...key: string[]) => [...queryKeys.repositoryContent(id), 'ovgit', ...key];

// These keys begin with those of the repositories, so whatever refreshes a repository refreshes them.
export const ovgitKeys = {
  home: [...queryKeys.repositories, 'ovgit'],
  branches: (id: string) => within(id, 'branches'),
  tags: (id: string) => within(id, 'tags'),
  commit: (id: string, sha: string) => within(id, 'commit', sha),
  // The filters belong to the key, so each search has its own pages. Left out or empty, they give
  // the same key.
  history: (id: string, ref: string, path: string, q = '', author = '') => within(id, 'history', ref, path, q, author),
  lastCommits: (id: string, ref: string, path: string) => within(id, 'last-commits', ref, path),
  paths: (id: string, ref: string) => within(id, 'paths', ref),
  search: (id: string, ref: string, q: string) => within(id, 'search', ref, q),
  languages: (id: string, ref: string) => within(id, 'languages', ref),
  compare: (id: string, base: string, head: string) => within(id, 'compare', base, head),
  activity: (id: string) => within(id, 'activity'),
} as const;

/**
 * Needs no argument, so it is a constant; `useStar` edits the list stored under its key.
 */
export const ovgitHomeQuery = hubListQuery(ovgitKeys.home, 'repositories', () => api.GET('/ovgit/repositories'));

export const branchDetailsQuery = (id: string) =>
  hubListQuery(ovgitKeys.branches(id), 'branches', () => api.GET('/repositories/{id}/branch-details', pathOf(id)));

export const tagsQuery = (id: string) =>
  hubListQuery(ovgitKeys.tags(id), 'tags', () => api.GET('/repositories/{id}/tags', pathOf(id)));

/**
 * A sha names one fixed content, so a loaded commit does not go stale by age.
 */
export const commitQuery = (id: string, sha: string) =>
  hubQuery(
    ovgitKeys.commit(id, sha),
    () => api.GET('/repositories/{id}/commits/{sha}', { params: { path: { id, sha } } }),
    { staleTime: Infinity },
  );

/** The commits of a ref, or those of them that touch a path, hold a text or are by an author. */
export const historyQuery = (id: string, ref: string, path: string, { q = '', author = '' } = {}) =>
  infiniteQueryOptions({
    queryKey: ovgitKeys.history(id, ref, path, q, author),
    // Empty filters become undefined and are not sent, though they stay in the key as empty texts.
    queryFn: ({ pageParam: page }) => {
      const query = { ref, page, path: path || undefined, q: q || undefined, author: author || undefined };
      return unwrap(api.GET('/repositories/{id}/commits', { params: { path: { id }, query } }));
    },
    initialPageParam: 1,
    // Pages count from 1, so with two pages loaded the next is 3. Undefined tells the query that
    // the end is reached.
    getNextPageParam: ({ more }, pages) => (more ? pages.length + 1 : undefined),
  });

/**
 * Nothing is asked until both refs are chosen and differ. A failure shows at once, as it is not
 * retried.
 */
export const compareQuery = (id: string, base: string, head: string) =>
  hubQuery(
    ovgitKeys.compare(id, base, head),
    () => api.GET('/repositories/{id}/compare', { params: { path: { id }, query: { base, head } } }),
    { enabled: base !== '' && head !== '' && base !== head, retry: false },
  );

/**
 * Opening a pull request refreshes this key.
 */
export const activityQuery = (id: string) =>
  hubListQuery(ovgitKeys.activity(id), 'items', () => api.GET('/repositories/{id}/activity', pathOf(id)));
