/*
 * Describes the reads behind the pages that manage a repository: code search, blame, releases,
 * pushes, the move and the merge check. Each function builds options for a query from a key and
 * one hub call, and fetches nothing by itself. The list queries name the field of the answer that
 * holds their list. The move is the one query that repeats itself, until `moveOver` says that it
 * has ended.
 */
import { queryOptions } from '@tanstack/react-query';

import { api, API_BASE_PATH, unwrap } from '@/core/hub/client/api';
import { hubListQuery, hubQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';
import { hostedKeys } from '@/data/repositories/hosted-keys';

import { ovgitKeys } from '../queries';
import type { RepositoryMove } from './records';

export const MOVE_REFRESH_MS = 1500;

/**
 * An undefined value in `query` is left out of the address, which the callers use for optional
 * parts.
 */
const asking = <Query>(id: string, query: Query) => ({ params: { path: { id }, query } });

/** The commit that last touched each entry of a folder, by the entry's name. */
export const lastCommitsQuery = (id: string, ref: string, path: string) =>
  queryOptions({
    queryKey: ovgitKeys.lastCommits(id, ref, path),
    // A folder's rows can look up their commit by name in the map. For the top folder the path is
    // empty and is not sent.
    queryFn: async () => {
      const call = api.GET('/repositories/{id}/last-commits', asking(id, { ref, path: path || undefined }));
      return new Map((await unwrap(call)).entries.map(({ name, commit }) => [name, commit]));
    },
  });

export const pathsQuery = (id: string, ref: string) =>
  hubQuery(ovgitKeys.paths(id, ref), () => api.GET('/repositories/{id}/paths', asking(id, { ref })));

/**
 * A search of blanks alone is never sent, though it still has a key of its own.
 */
export const codeSearchQuery = (id: string, ref: string, q: string) =>
  hubQuery(ovgitKeys.search(id, ref, q), () => api.GET('/repositories/{id}/search', asking(id, { ref, q })), {
    enabled: q.trim() !== '',
  });

export const languagesQuery = (id: string, ref: string) =>
  hubQuery(ovgitKeys.languages(id, ref), () => api.GET('/repositories/{id}/languages', asking(id, { ref })));

/** Where the hub has a file as it is, without the hub's own address. */
export function rawFileUrl(id: string, ref: string, path: string, { image = false, download = false } = {}) {
  // Spreading `false` adds nothing, so a flag is either `1` or absent. `URLSearchParams` encodes
  // the values and writes a space as `+`.
  const query = new URLSearchParams({ ref, path, ...(image && { image: '1' }), ...(download && { download: '1' }) });
  return `${API_BASE_PATH}/repositories/${encodeURIComponent(id)}/raw?${query}`;
}

/**
 * A move that is not loaded yet is not over, so polling can begin before there is data.
 */
export const moveOver = (move: RepositoryMove | undefined) => !!move && (move.step === 'done' || !!move.error);

export const repositoryMoveQuery = (id: string) =>
  hubQuery(hostedKeys.move(id), () => api.GET('/repositories/{id}/move', pathOf(id)), {
    retry: false,
    // An error stops the polling, and as nothing is retried, one failed request is enough.
    // Otherwise the hub is asked every 1.5 seconds until the move is done or has failed.
    refetchInterval: ({ state }) => (state.error || moveOver(state.data) ? false : MOVE_REFRESH_MS),
  });

/**
 * An empty ref is not sent, so the hub chooses which one to read.
 */
export const repositoryBlameQuery = (id: string, ref: string, path: string) =>
  hubListQuery(hostedKeys.blame(id, ref, path), 'lines', () =>
    api.GET('/repositories/{id}/blame', asking(id, { path, ref: ref || undefined })),
  );

export const repositoryReleasesQuery = (id: string) =>
  hubListQuery(hostedKeys.releases(id), 'releases', () => api.GET('/repositories/{id}/releases', pathOf(id)));

export const repositoryPushesQuery = (id: string) =>
  hubListQuery(hostedKeys.pushes(id), 'pushes', () => api.GET('/repositories/{id}/pushes', pathOf(id)));

/**
 * `useMergeForgePull` marks this stale, so the reasons against a merge are asked for again after
 * an attempt.
 */
export const mergeCheckQuery = (pull: string) =>
  hubQuery(hostedKeys.mergeCheck(pull), () => api.GET('/orvane-pulls/{id}/merge-check', pathOf(pull)), {
    retry: false,
  });
