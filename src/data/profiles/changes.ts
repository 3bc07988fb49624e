import { useMutation } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { queryKeys } from '@/core/hub/query-keys';
import { refreshKeys } from '@/core/hub/use-change';
import type { WireRecord } from '@/lib/wire-data';

import { profileKeys } from './queries';

/** Everything that shows the person. */
export const SHOWN_IN = [queryKeys.me, queryKeys.members, profileKeys.mine, profileKeys.looks, profileKeys.people];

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
