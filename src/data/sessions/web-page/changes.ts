import { useChange } from '@/core/hub/changes/use-change';
import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { useManagedChange } from '@/core/hub/manage/managed-change';
import { threadKeys } from '@/core/hub/threads/queries';
import { clearStopAsked } from '@/core/session/web-page/session-marks';

import { sideChatsKey } from '../queries';
import type { SideChat } from './records';

/** Writes a plan that the agent proposed into the working copy. */
export const useSaveThreadPlan = (thread: string) =>
  useManagedChange([threadKeys.copy(thread)], (body: object) =>
    api.POST('/threads/{id}/plans', { ...pathOf(thread), body }),
  );

/** Ends an agent that does not stop when it is asked to. */
export const useForceStopThread = (thread: string) =>
  useChange({
    send: () => api.POST('/threads/{id}/restart', { params: { path: { id: thread }, query: { force: true } } }),
    arrival: 'No screen does it yet.',
    onSuccess: () => clearStopAsked(thread),
    refresh: [threadKeys.thread(thread)],
  });

const chatPath = (thread: string, chat: string) => ({ params: { path: { id: thread, side_id: chat } } });

const others = (chats: SideChat[] = [], id: string) => chats.filter((chat) => chat.id !== id);

export const useStartSideChat = (thread: string) =>
  useChange({
    send: (body: object) => api.POST('/threads/{id}/side-chats', { ...pathOf(thread), body }),
    arrival: 'No screen does it yet.',
    onSuccess: (chat, _body, client) =>
      client.setQueryData<SideChat[]>(sideChatsKey(thread), (chats) => [chat, ...others(chats, chat.id)]),
  });

export const useSendSideChat = (thread: string) =>
  useManagedChange([sideChatsKey(thread)], ({ sideId, text }: { sideId: string; text: string }) =>
    api.POST('/threads/{id}/side-chats/{side_id}/messages', { ...chatPath(thread, sideId), body: { text } }),
  );

export const useStopSideChat = (thread: string) =>
  useManagedChange([], (id: string) => api.POST('/threads/{id}/side-chats/{side_id}/stop', chatPath(thread, id)));

export const useDeleteSideChat = (thread: string) =>
  useChange({
    send: (id: string) => api.DELETE('/threads/{id}/side-chats/{side_id}', chatPath(thread, id)),
    onSuccess: (_answer, id, client) => {
      client.setQueryData<SideChat[]>(sideChatsKey(thread), (chats) => chats && others(chats, id));
      client.removeQueries({ queryKey: threadKeys.log(id) });
    },
  });

export const useContinueSideChat = (thread: string) =>
  useManagedChange([], (id: string) => api.POST('/threads/{id}/side-chats/{side_id}/continue', chatPath(thread, id)));
