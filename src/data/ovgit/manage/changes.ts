/*
 * Offers the hooks that change things in OvGit: stars, branches, releases, whole repositories and
 * pull requests. A hook is mostly bound to an id when a screen renders and takes the rest when it
 * is called; it then names the query keys that its change makes stale. Where the hub answers with
 * the full new record, `onSuccess` stores it under the key that the matching query reads. The star
 * differs, as it is written to the cache before the hub has answered.
 */
import { useOwnMutation } from '@/core/hub/changes/own-mutation';
import { refreshKeys, useChange } from '@/core/hub/changes/use-change';
import type { CallResult } from '@/core/hub/client/api';
import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { useManagedChange } from '@/core/hub/manage/managed-change';
import { queryKeys } from '@/core/hub/query-keys';
import { orvanePullKeys } from '@/data/pulls/orvane/queries';
import { hostedKeys } from '@/data/repositories/hosted-keys';
import type { Repository } from '@/data/repositories/records';

import { ovgitHomeQuery, ovgitKeys } from '../queries';

/** An optimistic update: when the hub refuses, refetching the list takes the star back. */
export const useStar = () =>
  useOwnMutation({
    // The wanted state picks the method, PUT to set the star and DELETE to remove it, so a call
    // states its goal and does not toggle.
    mutationFn: ({ id, on }: { id: string; on: boolean }) =>
      unwrap(on ? api.PUT('/repositories/{id}/star', pathOf(id)) : api.DELETE('/repositories/{id}/star', pathOf(id))),
    // If the list was never loaded, `items` is undefined and the cache stays empty. Otherwise only
    // the item with this id is copied, and the others keep their identity.
    onMutate: ({ id, on }, { client }) => {
      client.setQueryData(ovgitHomeQuery.queryKey, (items) =>
        items?.map((item) => (item.repository.id === id ? { ...item, starred: on } : item)),
      );
    },
    // Runs after success and refusal alike, so the hub's own list has the last word over the value
    // written above.
    onSettled: (_answer, _error, _call, _marks, { client }) => refreshKeys(client, [ovgitKeys.home]),
  });

// Branches and releases

const useRefChange = <Answer, Call>(id: string, send: (call: Call) => Promise<CallResult<Answer>>) =>
  useManagedChange([queryKeys.repositoryContent(id), queryKeys.repositories, hostedKeys.releases(id)], send);

/**
 * The name goes in the query, where a branch such as `fix/50%#1` can be encoded without adding
 * parts to the path.
 */
export const useDeleteBranch = (id: string) =>
  useRefChange(id, (name: string) =>
    api.DELETE('/repositories/{id}/branch-details', { params: { path: { id }, query: { name } } }),
  );

export const useBranchProtection = (id: string) =>
  useRefChange(id, (body: object) => api.PATCH('/repositories/{id}/branch-protection', { ...pathOf(id), body }));

/**
 * Takes the bare branch name and wraps it into the body.
 */
export const useDefaultBranch = (id: string) =>
  useRefChange(id, (branch: string) =>
    api.PATCH('/repositories/{id}/default-branch', { ...pathOf(id), body: { branch } }),
  );

export const useCreateRelease = (id: string) =>
  useRefChange(id, (body: object) => api.POST('/repositories/{id}/releases', { ...pathOf(id), body }));

// The repository itself

const useRepositoryChange = <Call>(send: (call: Call) => Promise<CallResult<Repository>>) =>
  useChange({
    send,
    arrival: 'No screen does it yet.',
    // The id comes from the answer, as a repository that was just made has none before it.
    onSuccess: (repository, _call, client) => client.setQueryData(queryKeys.repository(repository.id), repository),
    refresh: [queryKeys.repositories],
  });

/**
 * The id in this path is the project's, not a repository's.
 */
export const useCreateHostedRepository = (project: string) =>
  useRepositoryChange((body: object) => api.POST('/projects/{id}/repositories/hosted', { ...pathOf(project), body }));

export const useSetRequirePull = (id: string) =>
  useRepositoryChange((require_pull: boolean) =>
    api.PATCH('/repositories/{id}/rules', { ...pathOf(id), body: { require_pull } }),
  );

/** Whether what is pushed here goes on to GitHub. */
export const useSetMirrorBack = (id: string) =>
  useRepositoryChange((mirror_back: boolean) =>
    api.PATCH('/repositories/{id}/mirror', { ...pathOf(id), body: { mirror_back } }),
  );

/** The stored answer starts the polling of `repositoryMoveQuery`. */
export const useStartMove = (id: string) =>
  useChange({
    // The body is passed on as it is; its type does not check the fields.
    send: (body: object) => api.POST('/repositories/{id}/move', { ...pathOf(id), body }),
    arrival: 'No screen does it yet.',
    // Must be the key of `repositoryMoveQuery`: that query decides from the stored move whether to
    // ask again.
    onSuccess: (move, _body, client) => client.setQueryData(hostedKeys.move(id), move),
  });

export const useDeleteHostedRepository = () =>
  useChange({
    // Both values come with the call, so one hook serves any repository. The `confirm` text
    // travels in the query, not in a body.
    send: ({ id, confirm }: { id: string; confirm: string }) =>
      api.DELETE('/repositories/{id}', { params: { path: { id }, query: { confirm } } }),
    refresh: [queryKeys.repositories],
    wait: false,
  });

// Pull requests

export const useOpenPull = (id: string) =>
  useManagedChange([orvanePullKeys.all, ovgitKeys.home, ovgitKeys.activity(id)], (body: object) =>
    api.POST('/repositories/{id}/pulls', { ...pathOf(id), body }),
  );

/** Merges on the hub itself, by the method that the body names. A refusal is explained by the merge check. */
export const useMergeForgePull = (pull: string) =>
  useChange({
    // The call's type has no body, as the phone's own merge sends none.
    send: (body: object) => api.POST('/orvane-pulls/{id}/merge', { ...pathOf(pull), body: body as never }),
    arrival: 'A pull request is merged once.',
    // Only a merge that went through replaces the stored pull request. The refresh of the merge
    // check happens after a refusal too, which is when its reasons are wanted.
    onSuccess: (merged, _body, client) => client.setQueryData(orvanePullKeys.pull(pull), merged),
    refresh: [orvanePullKeys.all, hostedKeys.mergeCheck(pull)],
  });

/**
 * The outer `body` is the request's, the inner one is the field with the comment's text.
 */
export const useAddPullComment = (pull: string) =>
  useManagedChange([hostedKeys.comments(pull)], (body: string) =>
    api.POST('/orvane-pulls/{id}/comments', { ...pathOf(pull), body: { body } }),
  );
