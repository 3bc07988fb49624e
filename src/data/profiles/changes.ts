import { useChange } from '@/core/hub/changes/use-change';
import { api, unwrap } from '@/core/hub/client/api';
import { queryKeys } from '@/core/hub/query-keys';
import type { WireRecord } from '@/lib/wire-data';

import { profileKeys } from './queries';

/** The keys of everything that shows the person. */
export const SHOWN_IN = [queryKeys.me, queryKeys.members, profileKeys.mine, profileKeys.looks, profileKeys.people];

/** Saves what is given, the profile first. So the profile is saved even when the name is refused. */
export const useSaveProfile = () =>
  useChange({
    async run({ name, profile }: { name?: string; profile?: WireRecord }) {
      const saved = profile && (await unwrap(api.PUT('/me/profile', { body: profile })));
      if (name !== undefined) await unwrap(api.PUT('/me/name', { body: { name } }));
      return saved;
    },
    failure: 'Profile not saved',
    onSuccess: (saved, _call, client) => saved && client.setQueryData(profileKeys.mine, saved),
    refresh: SHOWN_IN,
  });
