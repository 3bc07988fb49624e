// The models that a person has starred. The hub keeps them as one list, which every save replaces.
import { useMutation, useMutationState, useQuery } from '@tanstack/react-query';

import { api, unwrap } from '@/core/hub/client/api';
import { preferencesQuery } from '@/core/hub/preferences/queries';
import type { PreferenceSet } from '@/core/hub/preferences/records';
import { toggled } from '@/lib/toggled';
import { toastError } from '@/ui/components/errors';

/** Names a model of a provider, whatever the login. */
export const favouriteKey = (provider: string, value: string) => `${provider}:${value}`;

export const toggleFavourite = (favourites: readonly string[], key: string) => toggled(favourites, key);

interface Star {
  key: string;
  starred: boolean;
}

const STARRING = 'star-model';

const favouritesIn = (set: PreferenceSet | undefined): string[] => set?.preferences.favourite_models ?? [];

const withStar = (favourites: string[], { key, starred }: Star) =>
  favourites.includes(key) === starred ? favourites : toggleFavourite(favourites, key);

/**
 * The person's starred models. A star shows at once. The saves go one after another, and each starts from the hub's own
 * list, so that none drops another's star.
 */
export function useFavouriteModels() {
  const kept = useQuery({ ...preferencesQuery, select: favouritesIn }).data ?? [];
  const onTheirWay = useMutationState({
    filters: { mutationKey: [STARRING], status: 'pending' },
    select: ({ state }) => state.variables as Star,
  });
  const { mutate } = useMutation({
    mutationKey: [STARRING],
    scope: { id: STARRING },
    async mutationFn(star: Star, { client }) {
      const favourite_models = withStar(favouritesIn(await client.ensureQueryData(preferencesQuery)), star);
      return unwrap(api.PATCH('/me/preferences', { body: { preferences: { favourite_models } } }));
    },
    onSuccess: (all, _star, _marks, { client }) => void client.setQueryData(preferencesQuery.queryKey, all),
    onError(error, _star, _marks, { client }) {
      toastError(error);
      void client.invalidateQueries({ queryKey: preferencesQuery.queryKey });
    },
  });

  const favourites = onTheirWay.reduce(withStar, kept);
  return { favourites, onStar: (key: string) => mutate({ key, starred: !favourites.includes(key) }) };
}
