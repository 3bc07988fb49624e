// Mailboxes are connected and shared on the hub's web pages. No screen of the app does it yet.
import { api } from '@/core/hub/client/api';
import { hubListQuery } from '@/core/hub/client/hub-query';
import { pathOf } from '@/core/hub/client/path-of';

import { useMailChange } from '../changes';
import { mailKeys } from '../queries';

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /mail/presets': { answer: { presets: object[] } };
    'GET /mail/mailboxes/{id}/members': { answer: { members: object[] } };
    'POST /mail/mailboxes': { body: object };
    'PATCH /mail/mailboxes/{id}': { body: object };
    'DELETE /mail/mailboxes/{id}': { answer: void };
    'POST /mail/mailboxes/{id}/sync': { answer: void };
    'PUT /mail/mailboxes/{id}/members/{user_id}': { body: { can_send: boolean }; answer: void };
    'DELETE /mail/mailboxes/{id}/members/{user_id}': { answer: void };
    'DELETE /mail/drafts/{id}/files/{file_id}': { answer: void };
  }
}

export const mailPresetsQuery = hubListQuery(mailKeys.presets, 'presets', () => api.GET('/mail/presets'), {
  staleTime: Infinity,
});

export const mailboxMembersQuery = (id: string) =>
  hubListQuery(mailKeys.members(id), 'members', () => api.GET('/mail/mailboxes/{id}/members', pathOf(id)));

export const useConnectMailbox = () =>
  useMailChange({ send: (body: object) => api.POST('/mail/mailboxes', { body }), arrival: 'No screen does it yet.' });

export const useUpdateMailbox = () =>
  useMailChange({
    send: ({ id, body }: { id: string; body: object }) => api.PATCH('/mail/mailboxes/{id}', { ...pathOf(id), body }),
  });

export const useRemoveMailbox = () =>
  useMailChange({ send: (id: string) => api.DELETE('/mail/mailboxes/{id}', pathOf(id)) });

export const useSyncMailbox = () =>
  useMailChange({
    send: (id: string) => api.POST('/mail/mailboxes/{id}/sync', pathOf(id)),
    arrival: 'No screen does it yet.',
  });

interface Reader {
  /** Of the mailbox. */
  id: string;
  userId: string;
}

const readerAt = ({ id, userId }: Reader) => ({ params: { path: { id, user_id: userId } } });

export const useSetMailboxMember = () =>
  useMailChange({
    send: ({ canSend, ...reader }: Reader & { canSend: boolean }) =>
      api.PUT('/mail/mailboxes/{id}/members/{user_id}', { ...readerAt(reader), body: { can_send: canSend } }),
  });

export const useRemoveMailboxMember = () =>
  useMailChange({ send: (reader: Reader) => api.DELETE('/mail/mailboxes/{id}/members/{user_id}', readerAt(reader)) });

export const useRemoveDraftFile = () =>
  useMailChange({
    send: ({ id, fileId }: { id: string; fileId: string }) =>
      api.DELETE('/mail/drafts/{id}/files/{file_id}', { params: { path: { id, file_id: fileId } } }),
  });
