import { useMutation } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { queryKeys } from '@/core/hub/query-keys';
import { uploadFile } from '@/core/hub/uploads/attachments';
import { refreshKeys, useChange } from '@/core/hub/use-change';
import type { WireRecord } from '@/lib/wire-data';

import { profileKeys } from './queries';

/** Everything that shows the person. */
const SHOWN_IN = [queryKeys.me, queryKeys.members, profileKeys.mine, profileKeys.looks, profileKeys.people];

/** Saves what is given, the profile first. When only the name is refused, the profile is saved all the same. */
export const useSaveProfile = () =>
  useMutation({
    mutationFn: async ({ name, profile }: { name?: string; profile?: WireRecord }) => {
      const saved = profile && (await unwrap(api.PUT('/me/profile', { body: profile })));
      if (name !== undefined) await unwrap(api.PUT('/me/name', { body: { name } }));
      return saved;
    },
    onSuccess: (saved, _call, _marks, { client }) => {
      if (saved) client.setQueryData(profileKeys.mine, saved);
    },
    onSettled: (_saved, _error, _call, _marks, { client }) => refreshKeys(client, SHOWN_IN),
  });

// No screen changes the person's picture yet.

export const useUploadMyPicture = () =>
  useMutation({
    mutationFn: (picture: Blob) => uploadFile('/me/picture', picture),
    onSuccess: (_answer, _picture, _marks, { client }) => refreshKeys(client, SHOWN_IN),
  });

export const useRemoveMyPicture = () => useChange({ send: () => api.DELETE('/me/picture'), refresh: SHOWN_IN });
