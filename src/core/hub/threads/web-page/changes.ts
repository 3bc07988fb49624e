/*
 * Sends the web page's changes of sessions and machines to the hub. The hooks wrap a call in a
 * mutation; the plain functions give back the unwrapped answer and do no cache work of their own.
 */
import { useOwnMutation } from '@/core/hub/changes/own-mutation';
import { refreshKeys } from '@/core/hub/changes/use-change';
import { api, unwrap } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { useManagedChange } from '@/core/hub/manage/managed-change';
import { isThread, useThreadChange } from '../changes';
import { threadKeys } from '../queries';
import type { StartThreadBody } from '../records';

export const useCompactThread = (id: string) =>
  useThreadChange(id, {
    send: () => api.POST('/threads/{id}/compact', pathOf(id)),
    arrival: 'A short conversation stays short.',
  });

export const useRemoveMachine = () =>
  useManagedChange([threadKeys.machines], (id: string) => api.DELETE('/machines/{id}', pathOf(id)));

/** For a hub that may keep the start for later instead of making a session at once. */
export const useStartSession = () =>
  useOwnMutation({
    // The answer is taken as `unknown` because it may be no `Thread`, whatever `HubCalls`
    // declares; `isThread` decides, and anything else comes back as `queued`.
    mutationFn: async (body: StartThreadBody) => {
      const answer: unknown = await unwrap(api.POST('/threads', { body }));
      return isThread(answer) ? { thread: answer } : { queued: answer };
    },
    // A new session is cached under its own key before the refresh begins. `threads` is the prefix
    // of the keys of lists, searches and single sessions. The refresh is not awaited, so it
    // doesn't hold up the mutation.
    onSuccess: ({ thread }, _body, _marks, { client }) => {
      if (thread) client.setQueryData(threadKeys.thread(thread.id), thread);
      void refreshKeys(client, [threadKeys.threads, ['start-queue']]);
    },
  });

/** Hands over a waiting steer at once. */
export const steerThreadNow = (id: string, steer: string) =>
  unwrap(api.POST('/threads/{id}/steers/{steer}/now', { params: { path: { id, steer } } }));

export const useSteerNow = (id: string, steer: string) =>
  useOwnMutation({ mutationFn: () => steerThreadNow(id, steer) });

/**
 * Five strings in a row: the compiler can't notice two that are swapped. An empty `repo` becomes
 * undefined, so that the body names no repository.
 */
export const saveThreadFile = (id: string, repo: string, path: string, text: string, base_hash: string) =>
  unwrap(api.PUT('/threads/{id}/files', { ...pathOf(id), body: { path, text, base_hash, repo: repo || undefined } }));

/**
 * A failed call rejects; it doesn't read as a terminal that has ended.
 */
export const threadTerminalRunning = async (id: string, n: number, signal?: AbortSignal) =>
  (await unwrap(api.GET('/threads/{id}/terminals/{n}', { params: { path: { id, n } }, signal }))).running;

export const endThreadTerminal = (id: string, n: number) =>
  unwrap(api.DELETE('/threads/{id}/terminals/{n}', { params: { path: { id, n } } }));
